/*
 * Lists the ways a battle ends, won, lost or with an offer to revive, and the popup for continuing
 * one. Enter brings a scripted player to a wave of a level, and the helpers then force the ending
 * and run the game until the result is on screen. Whether a loss stops at the revive offer or goes
 * on to the fail panel depends on the use count that EndLost sets and LoseLastFarm leaves alone.
 */
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>How battles end, and how the player comes back to them.</summary>
internal sealed class ResultsShowcase : Showcase
{
    private const float SecondsToButton = 6; // from the end of the battle

    public override IEnumerable<ScreenState> States =>
    [
        State<ContinuePopup>(game => game.Data.levelProgress = new()
        {
            HasActiveGame = true,
            CurrentChapterIndex = game.Data.chapters.currentChapterIndex,
            CurrentWaveIndex = 3,
        }),
        StateIn<RevivePopup>(null, game => LoseLastFarm(game, level: 12)),
        StateIn<RevivePopup>("without-offer", game => LoseLastFarm(game, level: 9)),
        StateIn<FinishPanel>(null, game => Win(game, level: 10)),
        StateIn<FinishPanel>("discovery", game => Win(game, level: 12)),
        StateIn<FinishPanel>("late", game => Win(game, level: 30)),
        StateIn<FailPanel>(null, game => Lose(game, level: 4, wave: 3)),
        StateIn<FailPanel>("early", game => Lose(game, level: 12, wave: 0)),
        StateIn<FailPanel>("withered", game =>
        {
            Enter(game, level: 8, wave: 4).PrepareWave();
            // Gives enemies time to appear, as the first of them is named as the attacker below
            // and the index throws when there is none.
            game.RunSeconds(6);
            game.Do(() =>
            {
                var stage = game.Service<StageManager>().ActiveStage;
                foreach (var plant in stage.SlotsManagers[0].GetPlants())
                    plant.HealthTarget.TakeDamage(float.MaxValue, stage.EnemySoldiers[0]);
            });
            // The farms fall only after the plants, so the battle ends with the plants already
            // withered.
            EndLost(game);
        }),
    ];

    private static ScriptedPlayer Enter(SilentGame game, int level, int wave)
    {
        // Starts from empty chapters, so the level reached does not depend on the progress in the
        // save.
        game.Data.chapters = new();
        // Energy is filled up before the start, so the battle is not refused for lack of it.
        game.Data.energyStorage.mainEnergy.currentEnergy = 10;
        game.Reach(level);
        var player = new ScriptedPlayer(game);
        player.PlayTo(wave);
        return player;
    }

    private static void Win(SilentGame game, int level)
    {
        Enter(game, level, wave: 0).PrepareWave();
        // Ends the level by force, so the win does not depend on how the player's heroes fight.
        game.Do(game.Service<StageManager>().ActiveStage.ForceFinishLevel);
        game.RunSeconds(SecondsToButton);
    }

    private static void Lose(SilentGame game, int level, int wave)
    {
        Enter(game, level, wave).PrepareWave();
        EndLost(game);
    }

    private static void EndLost(SilentGame game)
    {
        // Uses up the revives before the farms fall; set later, the offer could come first.
        game.Do(() => game.Service<ReviveController>().UseCount = int.MaxValue);
        LoseFarm(game);
        game.RunSeconds(SecondsToButton);
    }

    private static void LoseLastFarm(SilentGame game, int level)
    {
        Enter(game, level, wave: 0).PrepareWave();
        LoseFarm(game);
        // Long enough for the revive offer to come up after the last farm is lost.
        game.RunSeconds(4.5f);
    }

    private static void LoseFarm(SilentGame game) => game.Do(() =>
    {
        // Every base is destroyed, since one left standing could keep the battle going.
        foreach (var farm in game.Service<StageManager>().ActiveStage.Bases)
            farm.HealthTarget.ForceDamage(float.MaxValue);
    });
}
