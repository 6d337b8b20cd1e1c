using Newtonsoft.Json.Linq;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Tests;

/// <summary>The road of a stage: from the menu into the battle and back, and the blitz after it.</summary>
public sealed class StagedModeTests : IDisposable
{
    private const GameMode Mode = GameMode.SprinklerScramble;
    private const int WrittenGems = 10; // for the first stage of each mode

    private readonly TestGame _game = new(data => data.currency.currencies = [new(CurrencyType.SkipIts, 1)]);

    private SprinklerScrambleManager Stages => _game.Service<SprinklerScrambleManager>();
    private int Energy => _game.Service<GameModesEnergyManager>().GetCurrentEnergy();
    private int Cost => _game.Service<GameModeManager>().GetEnergyToPlay(Mode);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void StagesAreWonOneAfterAnotherAndTheLastOneCanBeRepeated()
    {
        OpenStages(won: 2);
        _game.Do(() => Assert.Equal([(true, false, false), (true, false, true), (false, false, false), (false, true, false)],
            Enumerable.Range(0, 4).Select(Stages.GetStage).Select(stage => (stage.IsCompleted, stage.IsLocked, stage.CanBlitz))));

        var (tools, chances) = (Get(CurrencyType.Tool), Stages.Blitz.Chance);
        _game.Data.energyStorage.modesEnergy.currentEnergy = chances * Cost;
        for (var left = chances - 1; left >= 0; left--)
        {
            _game.Click(ButtonOf(stage: 1));
            _game.RunSeconds(1);
            _game.Click(tap_to_continue);
            _game.RunSeconds(4);
            Assert.Equal((left * Cost, left), (Energy, Stages.Blitz.Chance));
        }

        Assert.Equal(tools + chances * 9, Get(CurrencyType.Tool));
        _game.Click(ButtonOf(stage: 1)); // used up
        _game.Click(ButtonOf(stage: 2));
        _game.RunSeconds(1);
        Assert.True(_game.Find<GameModesEnergyPopup>().Shown);
        Assert.Equal("MainMenu", _game.Loop.Scene.Name);

        Assert.True(ButtonOf(stage: 1).Get<PriceButton>().IsGrey);
        _game.Loop.Clock.Offset += TimeSpan.FromDays(1); // the list still stands there
        _game.RunFrames(2);
        Assert.False(ButtonOf(stage: 1).Get<PriceButton>().IsGrey);
    }

    [Fact]
    public void ABlitzTakesTheDotFromEachModeThatCanNotBePaidAnyMore()
    {
        var modes = _game.Service<GameModeManager>().Modules.OfType<StagedGameMode>().ToArray();
        _game.Do(() => Array.ForEach(modes, mode => mode.SetCompleted(0)));
        _game.Data.energyStorage.modesEnergy.currentEnergy = modes.Max(mode => mode.Settings.EnergyCost);
        OpenStages(won: 1);
        _game.Do(() => Array.ForEach(modes, mode => _game.Service<FeatureUnlockManager>().ClearRecentlyUnlocked(mode.Feature)));
        Assert.Equal(modes.Select(_ => true), Dots());

        _game.Click(ButtonOf(stage: 0));
        Assert.Equal(modes.Select(_ => false), Dots());

        IEnumerable<bool> Dots() =>
            _game.Find<GameModeContentView>().Object.FindAll<StagedModeCardView>().Select(card => card.Object.FindAll<Badge>().Single().Object.Active);
    }

    /// <summary>The win and its rewards are saved together, and given once.</summary>
    [Theory]
    [InlineData(Mode, 0.5f)]
    [InlineData(Mode, 6)] // the board is there
    [InlineData(Mode, 9)] // the rewards are shown
    [InlineData(Mode, 25)] // back in the menu
    [InlineData(GameMode.Endless, 0.5f)]
    [InlineData(GameMode.Endless, 25)]
    public void AWonStagePaysOnceWheneverTheGameIsClosed(GameMode mode, float seconds)
    {
        Win(mode);
        PressOn(_game, seconds);
        using var next = new TestGame(savedGame: _game.Close());
        next.Open(SceneList.Template(Scenes.MainMenu));
        PressOn(next, 5);

        Assert.Equal(WrittenGems, next.Service<CurrencyManager>().Get(CurrencyType.Gem));
        Assert.Equal(0, next.Service<GameModeManager>().Get<IStagedGameMode>(mode).LastCompletedIndex);
    }

    /// <summary>What was paid is spent, the defeat pays once, and the menu tells of it once.</summary>
    [Theory]
    [InlineData(Mode, false, false, 0)]
    [InlineData(GameMode.Endless, false, false, 12)]
    [InlineData(GameMode.Endless, true, false, 12)]
    [InlineData(GameMode.Endless, false, true, 0)] // giving up is told before
    public void WhoClosesTheGameInABattleHasLostIt(GameMode mode, bool isKilled, bool isGivenUp, int tokens)
    {
        _game.Reach(2);
        OpenStages(won: 0, mode);
        var rest = Energy - _game.Service<GameModeManager>().GetEnergyToPlay(mode);
        var before = Get(CurrencyType.SeedToken);
        _game.Click(ButtonOf(stage: 0));
        PressOn(_game, 3);
        if (isGivenUp)
            _game.Do(() => _game.Signals.Fire(new StageEndedSignal(false, -1, "Quit")));

        var saved = isKilled ? _game.SavedGame : _game.Close();
        for (var start = 1; start <= 2; start++)
        {
            using var next = new TestGame(savedGame: saved);
            next.OpenMenu();
            var isTold = false;
            for (var looks = 0; looks < 20; looks++)
            {
                PressOn(next, 0.5f); // there may be other news before
                isTold |= next.Ask(() => next.Loop.Persistent.Find<Toast>()?.Object.Find<Label>().Text == LocalizationService.Get(battle_cut_off));
            }

            Assert.Equal(start == 1 && !isGivenUp, isTold);
            Assert.Equal((rest, before + tokens), (next.Data.energyStorage.modesEnergy.currentEnergy, (int)next.Service<CurrencyManager>().Get(CurrencyType.SeedToken)));
            saved = next.Close();
        }
    }

    [Fact]
    public void AnAdDoublesTheRewards()
    {
        Win();
        _game.RunSeconds(7);
        _game.Click(double_reward);
        _game.RunSeconds(1);
        Assert.Null(_game.FindWords(double_reward));
        PressOn(_game, 20);
        Assert.Equal(("MainMenu", 2 * WrittenGems), (_game.Loop.Scene.Name, Get(CurrencyType.Gem)));
    }

    [Theory]
    [InlineData(Mode, "SprinklerScramble_1")]
    [InlineData(GameMode.Endless, "RereDiridovo_1")]
    public void EachBattleIsReportedWithItsAttempts(GameMode mode, string mission)
    {
        _game.Reach(2);
        for (var attempt = 1; attempt <= 2; attempt++)
        {
            new ScriptedPlayer(_game).Start(mode, stage: 1);
            _game.Do(() => _game.Signals.Fire(new StageEndedSignal(false, -1, "Quit"))); // as the settings do
        }

        Win(mode);
        _game.Close();
        var reports = File.ReadLines(Path.Combine(_game.Loop.Folders.Data, "events.jsonl")).Select(JObject.Parse)
            .Where(report => $"{report}".Contains(mission)).ToArray();
        Assert.Equal(6, reports.Length);
        Assert.Equal([1, 2, 3], reports.SelectMany(report => report.Descendants().OfType<JProperty>())
            .Where(field => field.Name == "attempt_number").Select(field => (int)field.Value));
    }

    [Fact]
    public void TheProgressOfOlderVersionsCountsForStagesThatAreStillThere()
    {
        using var game = new TestGame(data =>
        {
            data.gameModes.isSprinklerProgressImported = false;
            data.sprinklerScramble = new()
            {
                levels = [new() { levelId = 3, isCompleted = true }, new() { levelId = 99, isCompleted = true }, new() { levelId = 4 }],
            };
        });
        Assert.Equal([3], game.Data.gameModes.Get(Mode).completionMap.Keys);
        Assert.True(game.Data.gameModes.isSprinklerProgressImported);
    }

    [Theory]
    [InlineData(GameMode.PvP, typeof(PvPContentView))]
    [InlineData(GameMode.Endless, typeof(StagedModeContentView))]
    [InlineData(GameMode.SprinklerScramble, typeof(StagedModeContentView))]
    [InlineData(GameMode.LuckyDefense, null)] // he comes from its map
    public void ThePlayerReturnsToWhereHeEnteredAMode(GameMode mode, Type page)
    {
        _game.Do(() => GameManager.Mode = mode);
        OpenMenu();

        Assert.True(_game.Find<GameModeContentView>().IsActive);
        Assert.Equal(page, _game.Ask(() => PopupManager.Instance.Front?.GetType()));
    }

    /// <summary>He wants the next battle, and presses where its button will be while the menu is loading.</summary>
    [Fact]
    public void HastyPressesBeginTheBattleThatTheyWaitedFor()
    {
        OpenStages(won: 1);
        var (battle, energy) = (ButtonOf(stage: 1).ScreenBox.Centre, Energy);
        _game.Do(() => GameManager.Mode = Mode);
        _game.Open(new SceneTemplate("Loading", () => []));
        _game.Click(battle);

        OpenMenu();
        _game.Click(battle);
        Assert.Equal(energy - Cost, Energy);
    }

    private static void PressOn(TestGame game, float seconds)
    {
        for (var end = game.Loop.Time.UnscaledSeconds + seconds; game.Loop.Time.UnscaledSeconds < end;)
        {
            game.RunSeconds(0.5f);
            game.SkipLoading();
            using var _ = game.Loop.Enter();
            if (!PopupManager.Instance.HasOpenPopups || !game.Loop.Back.GoBack())
                game.TryClick(continue_);
        }
    }

    private int Get(CurrencyType currency) => (int)_game.Service<CurrencyManager>().Get(currency);

    private SceneObject ButtonOf(int stage) => _game.Loop.Scene.Find<StagedModeContentView>().Object.FindAll<SideModeStageCardView>()[stage]
        .Object.FindAll<PriceButton>().Single(button => button.IsActive).Object;

    private void OpenStages(int won, GameMode mode = Mode)
    {
        for (var index = 0; index < won; index++)
            Stages.SetCompleted(index);
        OpenMenu();
        _game.Do(() => _game.Find<TabsNavigator>().ShowTabContent(TabContentType.GameModes));
        _game.RunSeconds(0.5f);
        _game.Do(() => _game.Loop.Scene.Popup<StagedModeContentView>().Show(_game.Service<GameModeManager>().GetGameModeData(mode), null));
        _game.RunSeconds(0.5f);
    }

    private void OpenMenu()
    {
        _game.Data.chapters.endlessLevelIndex = 40;
        var features = _game.Service<FeatureUnlockManager>();
        _game.Do(() => features.CollectPendingPopups().ForEach(features.ClearPendingPopup));
        _game.Open(SceneList.Template(Scenes.MainMenu));
        _game.RunSeconds(0.5f);
    }

    private void Win(GameMode mode = Mode)
    {
        _game.Reach(2);
        var player = new ScriptedPlayer(_game);
        player.Start(mode, stage: 1);
        player.PlayWhile(() => _game.Service<StageManager>().ActiveStage is EndlessMatchController { IsFighting: false });
        _game.Do(_game.Service<StageManager>().ActiveStage.ForceFinishLevel);
    }
}
