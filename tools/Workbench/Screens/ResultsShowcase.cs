using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>How battles end, and how the player comes back to them.</summary>
internal sealed class ResultsShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        State<ContinuePopup>(game => game.Data.levelProgress = new() { HasActiveGame = true, CurrentWaveIndex = 4 }),
        StateIn<RevivePopup>(null, game =>
        {
            game.Reach(12);
            var player = new ScriptedPlayer(game);
            player.Start();
            player.PrepareWave();
            player.Wait(8);
            game.Do(() => game.Service<StageManager>().ActiveStage.Bases[0].HealthTarget.ForceDamage(float.MaxValue));
            game.RunSeconds(4.5f);
        }),
    ];
}
