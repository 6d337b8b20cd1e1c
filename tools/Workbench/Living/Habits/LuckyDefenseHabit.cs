using Sproutmere.LuckyDefense;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Plays a battle of Lucky Defense a day, and takes on the map what it has brought.</summary>
public sealed class LuckyDefenseHabit : IHabit
{
    private const float MinutesForBattle = 6;

    private int _day;

    public string Activity => "tower";

    public bool Follow(LivingPlayer player)
    {
        if (_day == player.Today.day || !player.Game.Ask(() => player.Service<LuckyDefenseManager>().IsUnlocked)
            || player.MinutesLeft < MinutesForBattle || !player.TryPay(GameMode.LuckyDefense))
            return false;

        _day = player.Today.day;
        player.Do(() => player.Service<GameManager>().StartLevel(GameMode.LuckyDefense));
        if (player.Game.Loop.Scene.Find<LuckyDefensePanel>() != null) // he may have closed the game on the way
            Play(player);
        return true;
    }

    private static void Play(LivingPlayer player)
    {
        player.Count(GameMode.LuckyDefense, new TowerPlayer(player.Game).PlayOn().won);
        player.Game.Do(() => SceneLoader.LoadAsync(Scenes.LuckyDefenseMainMenuScene));
        player.Game.RunFrames(2);
        player.Game.SkipLoading();
        player.Do(() => { }); // he sees what he has won
        if (player.Game.Loop.Scene.Find<LuckyDefenseMapView>() == null)
            return;

        if (player.Service<LuckyDefenseDailyWinRewardManager>() is { HasClaimable: true } wins)
            player.Do(() => wins.Claim());
        player.Do(() => SceneLoader.LoadAsync(Scenes.MainMenu));
    }
}
