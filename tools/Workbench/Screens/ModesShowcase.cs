/*
 * Lists the states of the side modes, from the page of modes over a mode's stages to a Sprinkler
 * Scramble battle and its two endings. The page states go through OpenPage, which writes progress
 * and chances into the save before it opens the page, and OpenStages adds the popup on top. The
 * battle states go through Enter, which starts a stage through a ScriptedPlayer without visiting
 * the page.
 */
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The page of side modes, their lists of stages, and the battles of Sprinkler Scramble.</summary>
internal sealed class ModesShowcase : Showcase
{
    private const float SecondsToButton = 6; // from the end of the battle

    public override IEnumerable<ScreenState> States =>
    [
        StateIn<GameModeContentView>(null, game => OpenPage(game, won: 1, chances: 0)),
        StateIn<StagedModeContentView>(null, game => OpenStages(game, won: 2, chances: 2)),
        StateIn<StagedModeContentView>("used-up", game => OpenStages(game, won: 1, chances: 0)),
        StateIn<StagedModeContentView>("endless", game => OpenStages(game, won: 2, chances: 2, GameMode.Endless)),
        StateIn<SprinklerScrambleStageController>(null, game => Enter(game, stage: 3)),
        StateIn<SprinklerScrambleStageController>("large", game => Enter(game, stage: 15)),
        StateIn<SprinklerScrambleHintView>(null, game => Enter(game, stage: 1)),
        StateIn<SprinklerScrambleFinishPanel>(null, game =>
        {
            Enter(game, stage: 5);
            game.Do(game.Service<StageManager>().ActiveStage.ForceFinishLevel);
            game.RunSeconds(SecondsToButton);
        }),
        StateIn<SprinklerScrambleFailPanel>(null, game =>
        {
            // The wave has to be running before the farms are destroyed.
            Enter(game, stage: 3).PrepareWave();
            game.Do(() =>
            {
                // With the revives used up, the loss leads to the fail panel and not to an offer
                // to go on.
                game.Service<ReviveController>().UseCount = int.MaxValue;
                foreach (var farm in game.Service<StageManager>().ActiveStage.Bases)
                    farm.HealthTarget.ForceDamage(float.MaxValue);
            });
            game.RunSeconds(SecondsToButton);
        }),
    ];

    private static void OpenPage(SilentGame game, int won, int chances)
    {
        game.Data.chapters = new() { endlessLevelIndex = 40, endlessChapterIndex = 9 };
        foreach (var stages in game.Service<GameModeManager>().Modules.OfType<StagedGameMode>())
        {
            // Completes stages from index 0 up, in each staged mode: won: 2 completes 0 and 1, and
            // 0 would complete none.
            for (var index = 0; index < won; index++)
                stages.SetCompleted(index);
            var save = game.Data.gameModes.Get(stages.Mode);
            (save.blitzChance, save.blitzUpdatedAt) = (chances, game.Loop.Clock.Today);
        }

        // Opened only now, when progress and chances are already in the save.
        RuneShowcase.OpenPage(game, TabContentType.GameModes);
        game.RunSeconds(1);
    }

    private static void OpenStages(SilentGame game, int won, int chances, GameMode mode = GameMode.SprinklerScramble)
    {
        // The popup is shown over the page, so the page must be open first.
        OpenPage(game, won, chances);
        game.Do(() => game.Loop.Scene.Popup<StagedModeContentView>().Show(
            game.Service<GameModeManager>().GetGameModeData(mode), null));
        game.RunSeconds(1);
    }

    private static ScriptedPlayer Enter(SilentGame game, int stage)
    {
        var player = new ScriptedPlayer(game);
        player.Start(GameMode.SprinklerScramble, stage);
        game.RunSeconds(1.5f);
        // The player is returned so that a caller can go on with the battle, as the fail state
        // does.
        return player;
    }
}
