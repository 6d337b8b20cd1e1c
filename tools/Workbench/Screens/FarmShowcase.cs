using System.Numerics;
using Sproutmere.Engine;
using Sproutmere.Farm;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The farm in the middle of a cycle, at harvest, and with full crates.</summary>
internal sealed class FarmShowcase : Showcase
{
    private static readonly Vector2 SecondBed = new(794, Screen.Height - 960);
    private static readonly Vector2 Sunshine = new(188, Screen.Height - 1540);

    public override IEnumerable<ScreenState> States =>
    [
        State<FarmPopup>(game => Plant(game, minutes: 23)),
        State<FarmPopup>("chosen", game =>
        {
            Plant(game, minutes: 50);
            Enter(game);
            game.Click(SecondBed);
            game.RunSeconds(0.5f);
        }),
        State<FarmPopup>("fertilizing", game =>
        {
            Plant(game, minutes: 50);
            Enter(game);
            game.Click(SecondBed);
            game.Click(LocalizationKey.fertilize);
            game.RunSeconds(0.3f);
            game.Click(LocalizationKey.fertilize);
            game.RunSeconds(0.3f);
        }),
        State<FarmPopup>("boosted", game =>
        {
            Plant(game, minutes: 2);
            Enter(game);
            game.Click(Sunshine);
            game.RunSeconds(2);
        }),
        State<FarmPopup>("harvest", game => Plant(game, minutes: 61)),
        State<FarmFeedPopup>(_ => { }),
        State<FarmAfkCollectView>(_ => { }),
        State<FarmSeasonPassPopup>(_ => { }),
        State<NeedMoreFertilizerPopup>(_ => { }),
    ];

    public override void Fill(Data data)
    {
        data.featureUnlock.Get(GameFeature.Farm).isUnlocked = data.featureUnlock.Get(GameFeature.Pinball).isUnlocked = true;
        data.tutorial.Get(FarmPopup.LessonId, 3).Complete();
        data.pinball.currentBall = 12;
        data.farmPass = new() { currentXp = 12_400, claimedFreeLevels = [0, 1, 2, 3, 4] };
        foreach (var (plant, kilograms) in new[] { 71, 144, 230, 0, 96, 48, 0, 20 }.Index())
            data.farm.GetInventory(plant + 1).weightGrams = kilograms * 1000;
    }

    private static void Enter(SilentGame game)
    {
        game.Find<FarmPopup>().Show();
        game.RunSeconds(0.5f);
    }

    private static void Plant(SilentGame game, int minutes)
    {
        var farm = game.Data.farm;
        farm.cycleStartedAt = game.Loop.Clock.UtcNow.AddMinutes(-minutes);
        farm.afk.lastClaimedAt = game.Loop.Clock.UtcNow.AddMinutes(-95);
        var spray = farm.boosts.Get(FarmBoostType.Spray);
        spray.freeUses = spray.rewardedUses = 99;
        spray.freeWindowStartedAt = spray.rewardedWindowStartedAt = game.Loop.Clock.UtcNow.AddHours(-1);
        farm.fields =
        [
            new() { plantId = 5, investedFertilizer = 8 }, new() { plantId = 8, investedFertilizer = 10 },
            new() { plantId = 1, investedFertilizer = 22 }, new() { plantId = 3, investedFertilizer = 80 },
            new() { plantId = 4, investedFertilizer = 5 }, new() { plantId = 2, investedFertilizer = 40 },
        ];
    }
}
