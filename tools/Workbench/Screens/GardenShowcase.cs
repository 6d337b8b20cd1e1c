using Sproutmere.Engine;
using Sproutmere.Garden;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The garden at moments that take hours to come.</summary>
internal sealed class GardenShowcase : Showcase
{
    private const int Level = 24;

    public override IEnumerable<ScreenState> States =>
    [
        StateIn<GardenView>(null, game => Open(game)),
        StateIn<GardenView>("first-visit", game => Open(game, 10, _ => { })),
        StateIn<GardenView>("all", game => Open(game, 40, garden =>
        {
            Unlock(garden, VaseIndex.Sixth);
            Grow(game, VaseIndex.First, SoldierType.Carrot, 4);
            Grow(game, VaseIndex.Second, SoldierType.Mushroom, 4.2);
            Grow(game, VaseIndex.Third, SoldierType.Watermelon, 8);
            Grow(game, VaseIndex.Fourth, SoldierType.Pear, 8);
            Grow(game, VaseIndex.Fifth, SoldierType.Durian, 16);
            Grow(game, VaseIndex.Sixth, SoldierType.Leek, 2);
        })),
        StateIn<PlantPopup>(null, game =>
        {
            Open(game);
            Tap(game, VaseIndex.Fourth);
        }),
        StateIn<PotPopup>(null, game =>
        {
            Open(game);
            Tap(game, VaseIndex.Second);
        }),
        StateIn<PotPopup>("used-up", game =>
        {
            Open(game);
            game.Data.garden.need.sprayUsesToday = 2;
            game.Data.garden.need.waterUsesToday = 3;
            game.Data.garden.need.waterRewardedUsesToday = 1;
            Tap(game, VaseIndex.Second);
        }),
        StateIn<VaseInfoPopUp>(null, game =>
        {
            Open(game);
            game.Do(() => game.Loop.Scene.Popup<VaseInfoPopUp>().Show(Rarity.Epic));
        }),
        StateIn<SunPopup>(null, game => Open(game)),
        StateIn<SunPopup>("used-up", game =>
        {
            Open(game);
            game.Data.garden.sun = new() { usesToday = 1, cooldownStartTicks = game.Loop.Clock.UtcNow };
        }),
        StateIn<NeedMoreSeedlingPopup>(null, game =>
        {
            Open(game);
            game.Data.garden.seed.popupStartedAt = game.Loop.Clock.Today;
            game.Data.garden.seed.popupAdClaimAmount = 5;
        }),
        StateIn<GardenInfoPopup>(null, game => Open(game)),
    ];

    /// <summary>Opens the garden of a player of some level, with a few plants unless it is filled otherwise.</summary>
    public static void Open(SilentGame game, int level = Level, Action<GardenStorage> fill = null)
    {
        game.Data.chapters.endlessLevelIndex = level;
        foreach (var hero in GameTables.OfTheGame.Soldiers.Infos)
            game.Data.soldier.Unlock(hero.type);
        game.Data.garden = new();
        foreach (var vase in Enum.GetValues<VaseIndex>().Skip(1))
            game.Data.garden.vase.Get(vase).unlockRevealShown = true;
        (fill ?? (_ =>
        {
            game.Data.garden.seed = new()
            {
                isInitialized = true, currentSeed = 7, regenerationStartedAt = game.Loop.Clock.UtcNow.AddMinutes(-18),
            };
            Grow(game, VaseIndex.First, SoldierType.Carrot, 4);
            Grow(game, VaseIndex.Second, SoldierType.Mushroom, 1.8);
            Grow(game, VaseIndex.Third, SoldierType.Watermelon, 6.95);
        }))(game.Data.garden);
        game.Open(GardenScene.Entry.Template());
        game.RunSeconds(6);
    }

    /// <summary>Lets a hero have grown for some hours, with care so far.</summary>
    public static void Grow(SilentGame game, VaseIndex vase, SoldierType hero, double hours)
    {
        var rarity = GardenSettings.Read().Vases.GetVaseData(vase).rarity;
        var duration = GardenSettings.Read().Plants.GetData(rarity).growthDurationHours;
        var plantedAt = game.Loop.Clock.UtcNow.AddHours(-hours);
        game.Data.garden.plant.saves.Add(new()
        {
            vaseIndex = vase, rarity = rarity, soldierType = hero, isPlanted = true, growthDurationHours = duration,
            plantedAt = plantedAt, growthEndsAt = plantedAt.AddHours(duration), appliedCareCount = 2,
            areNeedRequestsInitialized = true, firstWaterRequestRatio = 0.29f, sprayRequestRatio = 0.6f, secondWaterRequestRatio = 0.85f,
            isSecondWaterCompleted = true,
        });
    }

    public static void Tap(SilentGame game, VaseIndex vase)
    {
        game.Click(game.Find<GardenView>().Slots[(int)vase - 1].TapPoint);
        game.RunSeconds(0.5f);
    }

    private static void Unlock(GardenStorage garden, VaseIndex vase) => garden.vase.Get(vase).isUnlocked = true;
}
