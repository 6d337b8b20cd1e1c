using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The matches of Endless Harvest, from the draft to both ends.</summary>
internal sealed class EndlessShowcase : Showcase
{
    private const float SecondsToButton = 6; // from the end of the battle

    public override IEnumerable<ScreenState> States =>
    [
        StateIn<EndlessDraftController>("spinning", game => Enter(game, stage: 3).Wait(0.4f)),
        StateIn<EndlessDraftController>(null, game => Enter(game, stage: 3).Wait(2.5f)),
        StateIn<EndlessGamePanel>("start", game =>
        {
            Fight(game, stage: 3, seconds: 0);
            game.Do(() => game.Signals.Fire(new WaveStateSignal(WaveState.Playing)));
            game.RunSeconds(0.6f);
        }),
        StateIn<EndlessGamePanel>(null, game => Fight(game, stage: 3, seconds: 45)),
        StateIn<EndlessGamePanel>("several-farms", game => Fight(game, stage: 8, seconds: 45)),
        StateIn<EndlessGamePanel>("last-seconds", game => Fight(game, stage: 1, seconds: 175, match => match.ForceClearWave())),
        StateIn<EndlessGamePanel>("hammer", game =>
        {
            Fight(game, stage: 3, seconds: 20);
            game.Do(() =>
            {
                game.Service<HammerManager>().AddFree(1);
                game.Service<HammerManager>().Activate();
            });
            game.RunSeconds(0.5f);
        }),
        StateIn<EndlessGamePanel>("boss", game =>
        {
            Fight(game, stage: 3, seconds: 20);
            game.Do(() => game.Find<EndlessGamePanel>().ShowBossApproach(game.Service<EnemyRepository>().GetSettings(SoldierType.ZombieEggplantBoss)));
            game.RunSeconds(1.5f);
        }),
        StateIn<EndlessFinishPanel>(null, game => End(game, isWon: true)),
        StateIn<EndlessFinishPanel>("doubled", game =>
        {
            End(game, isWon: true);
            game.Click(LocalizationKey.double_reward);
            game.RunSeconds(1.5f);
        }),
        StateIn<EndlessFailPanel>(null, game => End(game, isWon: false)),
    ];

    private static ScriptedPlayer Enter(SilentGame game, int stage)
    {
        game.Reach(GameMode.Endless, stage);
        var player = new ScriptedPlayer(game);
        player.Start(GameMode.Endless, stage);
        return player;
    }

    /// <param name="seconds">How long the player has held out.</param>
    /// <param name="help">Done again and again.</param>
    private static void Fight(SilentGame game, int stage, float seconds, Action<Battle> help = null)
    {
        var player = Enter(game, stage);
        var match = (EndlessMatchController)game.Service<StageManager>().ActiveStage;
        player.PlayWhile(() =>
        {
            help?.Invoke(match);
            return !match.IsFighting || match.Settings.timeToSurvive - match.RemainingTime < seconds;
        });
    }

    private static void End(SilentGame game, bool isWon)
    {
        Fight(game, stage: 3, seconds: 10);
        game.Do(() =>
        {
            var match = game.Service<StageManager>().ActiveStage;
            if (isWon)
                match.ForceFinishLevel();
            else
                match.Bases[0].HealthTarget.ForceDamage(float.MaxValue);
        });
        game.RunSeconds(SecondsToButton);
    }
}
