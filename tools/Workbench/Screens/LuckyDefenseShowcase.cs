using Sproutmere.LuckyDefense;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The map of Lucky Defense, its battles and their ends.</summary>
internal sealed class LuckyDefenseShowcase : Showcase
{
    private const float SecondsToButton = 6; // from the end of the battle

    public override IEnumerable<ScreenState> States =>
    [
        StateIn<LuckyDefenseMapView>(null, game => OpenMap(game, level: 7, bestWave: 6)),
        StateIn<LuckyDefenseMapView>("climbing", game => OpenMap(game, level: 7, isClimbing: true, seconds: 1.4f)),
        StateIn<LuckyDefensePanel>("start", game => Fight(game, level: 1, wave: 1, seconds: 3)),
        StateIn<LuckyDefensePanel>(null, game => Fight(game, level: 1, wave: 5, seconds: 3)),
        StateIn<LuckyDefensePanel>("announcement", game => Fight(game, level: 1, wave: 5, seconds: 0)),
        StateIn<LuckyDefensePanel>("boss", game => Fight(game, level: 2, wave: 5, seconds: 27)),
        StateIn<LuckyDefensePanel>("late", game => Fight(game, level: 4, wave: 13, seconds: 5)),
        StateIn<LuckyDefensePanel>("drag", game =>
        {
            Fight(game, level: 1, wave: 3, seconds: 3);
            Drag(game, game.Service<SlotsController>().Slots.Where(slot => slot.IsSettled).Take(2).ToArray());
        }),
        StateIn<LuckyDefensePanel>("lesson", TowerPlayer.OpenMoveLesson),
        StateIn<HeroInfoPopup>(null, game =>
        {
            Fight(game, level: 1, wave: 3, seconds: 3);
            game.Do(() => game.Loop.Scene.Popup<HeroInfoPopup>().View(game.Service<SlotsController>().Slots[0]));
            game.RunSeconds(0.5f);
        }),
        StateIn<RoulettePopup>(null, game => OpenOver<RoulettePopup>(game)),
        StateIn<RoulettePopup>("won", game =>
        {
            OpenOver<RoulettePopup>(game);
            game.Do(() => game.Service<RouletteManager>().GuaranteeNextRoulette(Rarity.Rare));
            game.Click(game.Find<RoulettePopup>().Object.FindAll<PriceButton>()[0]);
            game.RunSeconds(2.6f);
        }),
        StateIn<UpgradePopup>(null, game => OpenOver<UpgradePopup>(game)),
        StateIn<SummonRateInfoPopup>(null, game => OpenOver<SummonRateInfoPopup>(game)),
        StateIn<LuckyDefenseFinishPanel>(null, game => End(game, LuckyDefenseLevelResult.Success)),
        StateIn<LuckyDefenseFailPanel>(null, game => End(game, LuckyDefenseLevelResult.Fail)),
    ];

    /// <summary>The last wave at its height, which doesn't end: nobody falls any more.</summary>
    public static SilentGame OpenLastWave()
    {
        const float strength = 1e9f;
        var game = new SilentGame();
        var player = new TowerPlayer(game);
        player.Enter(1);
        game.Do(() => game.Service<CurrencyManager>().AddForLevel(CurrencyType.DefenseCoin, 1500, ResourceInfo.Undefined, isSaving: false));
        player.PlayWhile(() => game.Service<WaveManager>().CurrentWaveNumber.Value < game.Service<LevelManager>().Data.Waves.Count);
        for (var second = 0; second < 12; second++)
        {
            foreach (var enemy in game.Service<EnemyManager>().Enemies)
                enemy.HealthTarget.SetHealth(strength);
            game.RunSeconds(1);
        }

        return game;
    }

    /// <param name="level">The next to play, counted from 1.</param>
    private static void OpenMap(SilentGame game, int level, int bestWave = 0, bool isClimbing = false, float seconds = 1)
    {
        game.Data.luckyDefense.level = new()
        {
            currentLevel = level - 1, bestWave = bestWave, pendingMainMenuProgressTransition = isClimbing, progressTransitionFromLevel = level - 2,
        };
        game.Data.luckyDefense.dailyWinReward = new() { currentIndex = 2, claimedIndex = 0 };
        game.Open(SceneList.Template(Scenes.LuckyDefenseMainMenuScene));
        game.RunSeconds(seconds);
    }

    private static void OpenOver<T>(SilentGame game) where T : IPopup, IOnDemand
    {
        Fight(game, level: 1, wave: 4, seconds: 3);
        game.Do(() =>
        {
            var currencies = game.Service<CurrencyManager>();
            currencies.AddForLevel(CurrencyType.DefenseCoin, 60, ResourceInfo.Undefined, isSaving: false);
            currencies.AddForLevel(CurrencyType.DefenseDiamond, 2, ResourceInfo.Undefined, isSaving: false);
            game.Loop.Scene.Popup<T>().Show();
        });
        game.RunSeconds(0.5f);
    }

    private static void End(SilentGame game, LuckyDefenseLevelResult result)
    {
        Fight(game, level: 2, wave: 6, seconds: 3);
        game.Do(() => game.Service<LevelManager>().CompleteLevel(result));
        game.RunSeconds(SecondsToButton);
    }

    private static void Drag(SilentGame game, IReadOnlyList<LuckyDefense.Slot> slots)
    {
        game.Loop.Input.MovePointer(game.Loop.Display.ToScreen(slots[0].Transform.Point));
        game.Loop.Input.Press();
        game.RunFrames(2);
        game.Loop.Input.MovePointer(game.Loop.Display.ToScreen(slots[1].Transform.Point));
        game.RunFrames(2);
    }

    private static TowerPlayer Fight(SilentGame game, int level, int wave, float seconds)
    {
        var player = new TowerPlayer(game);
        player.Enter(level);
        player.PlayWhile(() => game.Service<WaveManager>().CurrentWaveNumber.Value < wave);
        var start = game.Loop.Time.Seconds;
        player.PlayWhile(() => game.Loop.Time.Seconds - start < seconds);
        return player;
    }
}
