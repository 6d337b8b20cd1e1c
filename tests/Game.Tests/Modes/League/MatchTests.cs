using Core;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;
using TobTutorial;

namespace Sproutmere.Tests;

/// <summary>A match leads from phase to phase to its end and is booked once, whatever the player does meanwhile.</summary>
public sealed class MatchTests : IDisposable
{
    private readonly TestGame _game = new();

    private PvPMatchController Match => _game.Loop.Scene.Find<PvPMatchController>();
    private PvPItemSelectionView Cards => _game.Loop.Scene.Find<PvPItemSelectionView>();
    private PvPLeagueData League => _game.Service<PvPLeagueManager>().CurrentLeagueData;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(PvPMatchPhase.Intro)]
    [InlineData(PvPMatchPhase.Comeback)]
    [InlineData(PvPMatchPhase.Draft)]
    [InlineData(PvPMatchPhase.Waiting)]
    [InlineData(PvPMatchPhase.Merge)]
    [InlineData(PvPMatchPhase.Announcement)]
    [InlineData(PvPMatchPhase.Fight)]
    [InlineData(PvPMatchPhase.Result)]
    public void NothingHoldsAMatchUp(PvPMatchPhase phase)
    {
        Enter();
        PlayTo(phase);
        Grab();
        OpenAndCloseTheSettings();
        _game.Loop.Hear(WindowNews.Minimised);
        _game.Loop.Hear(WindowNews.Restored);

        PlayTo(PvPMatchPhase.End); // what was in hand is still held
        Assert.True(_game.Service<DragDropController>().CanPickPath);
        Assert.Equal((0, League.cupAtLose, false), (Match.PlayerLives, _game.Data.pvp.league.earnedCup, _game.Data.pvp.isMatchInProgress));
        _game.RunSeconds(9);
        Assert.Equal(GameState.Fail, _game.Service<GameManager>().State);
    }

    /// <summary>Whoever leaves before the end has lost, without comfort. After it, the result is his, whatever he has seen of it.</summary>
    [Theory]
    [InlineData(PvPMatchPhase.Intro, false)]
    [InlineData(PvPMatchPhase.Comeback, false)]
    [InlineData(PvPMatchPhase.Draft, false)]
    [InlineData(PvPMatchPhase.Waiting, false)]
    [InlineData(PvPMatchPhase.Merge, false)]
    [InlineData(PvPMatchPhase.Announcement, false)]
    [InlineData(PvPMatchPhase.Fight, false)]
    [InlineData(PvPMatchPhase.Result, false)]
    [InlineData(PvPMatchPhase.End, false)]
    [InlineData(PvPMatchPhase.End, true)]
    [InlineData(PvPMatchPhase.End, true, 6.5f)] // while the tokens fly
    [InlineData(PvPMatchPhase.End, true, 10)]
    public void AClosedGameBooksTheMatchOnce(PvPMatchPhase phase, bool isWin, float seconds = 0)
    {
        Enter();
        var tokens = TokensOf(_game);
        if (phase == PvPMatchPhase.End)
            tokens += _game.Service<RewardManager>().Grow(RewardData.Of(CurrencyType.SeedToken, isWin ? League.seedTokenAtWin : League.seedTokenAtLose)).GetAmount();
        PlayTo(phase, isWin);
        _game.RunSeconds(seconds);
        var cups = isWin ? League.cupAtWin : League.cupAtLose;
        var saved = _game.Close();
        for (var start = 0; start < 2; start++)
        {
            using var next = new TestGame(savedGame: saved);
            Assert.Equal((cups, tokens, false), (next.Data.pvp.league.earnedCup, TokensOf(next), next.Data.pvp.isMatchInProgress));
            saved = next.Close();
        }
    }

    [Theory]
    [InlineData(true, AudioType.PvPMatchVictory)]
    [InlineData(false, AudioType.PvPMatchLose)]
    public void AMatchEndsWithOneFanfare(bool isWin, AudioType fanfare)
    {
        Enter();
        PlayTo(PvPMatchPhase.End, isWin);
        _game.RunSeconds(9);
        AudioType[] all = [AudioType.LevelEnd, AudioType.LevelFail, AudioType.PvPMatchVictory, AudioType.PvPMatchLose];
        Assert.Equal([fanfare], all.Where(sound => _game.Loop.Speaker.TimesPlayed($"{sound}") > 0));
    }

    /// <summary>Three choices a round; what is in hand when the time is up goes back and counts for nothing.</summary>
    [Fact]
    public void ChancePlantsWhatThePlayerLeavesOpen()
    {
        Enter();
        PlayTo(PvPMatchPhase.Draft);
        var board = Match.SlotsManagers[0];
        var draft = _game.Service<PvPDraft>();
        Drop(Cards.Views[0], board.GetPlantSlot(RingType.Middle, 2));
        Assert.Equal((2, 3), (draft.Step, draft.StepCount));

        Grab();
        PlayTo(PvPMatchPhase.Announcement);
        Assert.Equal(3 + 1, board.Plants.Sum(plant => 1 << plant.Settings.mergeLevel) + board.GetSprinklerSlots().Sum(slot => slot.PipeCount));
        _game.RunSeconds(0.5f); // the cards leave
        Assert.False(Cards.Shown);
    }

    /// <summary>On the outer ring it brings water there, else another pipe for the inner one.</summary>
    [Theory]
    [InlineData(RingType.Inner, 1, 1)]
    [InlineData(RingType.Middle, 2, 0)]
    public void ASprinklerGoesWhereThePlayerWantsWater(RingType ring, int first, int second)
    {
        Enter();
        PlayTo(PvPMatchPhase.Draft);
        var board = Match.SlotsManagers[0];
        var sprinkler = board.GetSprinklerSlot(0).Sprinkler.Settings;
        _game.Do(() => Cards.SetOptions([sprinkler, sprinkler, sprinkler]));
        _game.RunSeconds(1);
        Drop(Cards.Views[0], board.GetPlantSlot(ring, 2));
        Assert.Equal([first, second, 0, 0], board.GetSprinklerSlots().Select(slot => slot.PipeCount));
    }

    [Fact]
    public void TheFirstLessonShowsAPlant()
    {
        Enter();
        _game.Data.tutorial.areLessonsOff = false;
        PlayTo(PvPMatchPhase.Draft);
        var guide = _game.Find<TutorialPanel>();
        var sprinkler = Match.SlotsManagers[0].GetSprinklerSlot(0).Sprinkler.Settings;
        _game.Do(() => Cards.SetOptions([sprinkler, sprinkler, Cards.Views.First(card => card.Settings.type == PlaceableType.Plant).Settings]));
        while (!guide.WaitsForTap)
            _game.RunFrames(1);
        _game.Do(() => _game.Loop.Back.GoBack());
        Assert.False(_game.Find<SettingsPopup>().Shown); // unseen behind the page
        _game.Click(guide.TapPoint);
        while (!guide.Hand.IsShown)
            _game.RunFrames(1);
        Assert.Equal(Cards.Views[2].ScreenPoint.X, guide.Hand.From.X);
    }

    [Fact]
    public void PlantsStayWhereTheyAreOnceTheFightIsCalledOut()
    {
        Enter();
        PlayTo(PvPMatchPhase.Announcement);
        _game.RunSeconds(0.3f); // the cards leave
        Grab();
        Assert.Equal((PvPMatchPhase.Announcement, true), (Match.Phase, _game.Service<DragDropController>().CanPickPath));
    }

    [Fact]
    public void NoSparksOfALateMergeLetHimMergeOn()
    {
        Enter();
        PlayTo(PvPMatchPhase.Merge);
        var slots = Match.SlotsManagers[0].GetPlantSlots();
        var carrot = _game.Service<PlaceableSettingsRepository>().GetSoldierSettingsForData(SoldierType.Carrot, 2);
        while (Match.Phase == PvPMatchPhase.Merge)
        {
            _game.Do(() =>
            {
                foreach (var slot in slots)
                {
                    slot.Empty();
                    slot.TryTake(carrot);
                }

                slots[0].TryTake(carrot);
            });
            _game.RunSeconds(0.45f); // the sparks have just landed
        }

        Assert.Equal((PvPMatchPhase.Announcement, false), (Match.Phase, _game.Service<DragDropController>().IsEnabled));
    }

    [Fact]
    public void TheFieldStandsStillWhileThePlayerCanMerge()
    {
        Enter();
        PlayTo(PvPMatchPhase.Draft);
        _game.RunSeconds(1);
        var farm = Match.Player.Bases[0];
        var place = farm.ScreenPoint;
        PlayTo(PvPMatchPhase.Merge);
        _game.RunSeconds(1);
        Assert.Equal((PvPMatchPhase.Merge, place), (Match.Phase, farm.ScreenPoint));
    }

    [Fact]
    public void OnlyTheFirstFarmToFallLosesTheRound()
    {
        Enter();
        PlayTo(PvPMatchPhase.Fight);
        _game.Do(() =>
        {
            Match.Opponent.Bases[0].HealthTarget.ForceDamage(9999);
            Match.Player.Bases[0].HealthTarget.ForceDamage(9999);
        });
        _game.RunSeconds(1);
        Assert.Equal((3, 2), (Match.PlayerLives, Match.OpponentLives));
    }

    [Fact]
    public void InTheLastStandNoMoreHeroesCome()
    {
        Enter();
        PlayTo(PvPMatchPhase.Fight);
        _game.Do(() => Array.ForEach([Match.Player.Bases[0], Match.Opponent.Bases[0]], farm => farm.SetHealth(1e6f)));
        for (var rest = _game.Loop.Time.Seconds + _game.Service<PvPRepository>().secondsUntilRest; _game.Loop.Time.Seconds <= rest;)
            _game.RunSeconds(0.1f);
        var (count, sprinkler) = (0, Match.Player.SlotsManagers[0].GetSprinklerSlot(0));
        _game.Signals.Subscribe<PlayerSoldierSpawnedSignal>(_ => count++);
        _game.RunSeconds(1);
        var angle = sprinkler.Rotation;
        _game.RunSeconds(9);
        Assert.Equal((PvPMatchPhase.Fight, 0, angle), (Match.Phase, count, sprinkler.Rotation));
    }

    [Fact]
    public void TheChoiceOfWordsLeavesTheWayToTheNextCards()
    {
        Enter();
        PlayTo(PvPMatchPhase.Fight);
        _game.Do(() => _game.Loop.Scene.Popup<PvPEmojiContainer>().Open(_ => { }));
        PlayTo(PvPMatchPhase.Draft, isWin: true);
        _game.RunSeconds(0.5f);
        _game.Do(() => Assert.Same(Cards, PopupManager.Instance.Front));
    }

    [Fact]
    public void FireEndsAFightThatNobodyWinsAndLeavesOneFarmStanding()
    {
        Enter();
        PlayTo(PvPMatchPhase.Fight);
        BaseController[] farms = [Match.Player.Bases[0], Match.Opponent.Bases[0]];
        _game.Do(() => Array.ForEach(farms, farm => farm.SetHealth(1e6f)));
        for (var seconds = 0; Match.Phase == PvPMatchPhase.Fight; seconds++)
        {
            Assert.True(seconds < 100);
            _game.RunSeconds(1);
        }

        Assert.Single(farms, farm => farm.IsDestroyed);
    }

    [Fact]
    public void ARoundThatIsJustLostWaitsBehindTheSettings()
    {
        Enter();
        PlayTo(PvPMatchPhase.Fight);
        _game.Do(() => Match.Player.Bases[0].HealthTarget.ForceDamage(9999));
        _game.Open<SettingsPopup>();
        _game.RunSeconds(1);
        Assert.Equal(0, _game.Loop.Time.Scale);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // the time runs out
    public void WhoLosesARoundGetsOnePerk(bool chooses)
    {
        Enter();
        PlayTo(PvPMatchPhase.Comeback);
        Assert.Equal((1, 4), (_game.Service<PvPDraft>().Step, _game.Service<PvPDraft>().StepCount));
        _game.RunSeconds(1);
        var perks = _game.Find<PvPComebackPerkPopup>();
        foreach (var card in perks.Object.FindAll<PerkSelectionElement>().Where(card => chooses && card.IsActive).Take(2))
            _game.Click(card);
        while (chooses && _game.Ask(() => PopupManager.Instance.Front) == perks)
            _game.RunFrames(1);

        var settings = _game.Open<SettingsPopup>();
        _game.RunSeconds(1);
        Assert.False(Cards.Shown);
        _game.Click(settings.CloseButton.Object);
        PlayTo(PvPMatchPhase.Announcement);
        Assert.Single(_game.Service<PerkSceneManager>().AppliedPerks);
    }

    [Fact]
    public void HeroesOfTheOpponentGetTheirBonusOnceHoweverOftenTheyCome()
    {
        Enter();
        var pool = _game.Service<PvPSoldierPool>();
        var settings = _game.Service<SoldierManager>().GetSettings(SoldierType.Corn);
        _game.Do(() =>
        {
            _game.Service<PvPOpponent>().MoveSet = new();
            var plain = pool.GetPlayer(settings, 1, Match.Opponent.Bases[0]);
            _game.Service<PvPOpponent>().MoveSet = new() { OpponentStatAddFactor = 0.5f };
            for (var life = 0; life < 3; life++)
            {
                var other = pool.GetPlayer(settings, 1, Match.Opponent.Bases[0]);
                Assert.Equal(1.5f * plain.HealthTarget.MaxHealth, other.HealthTarget.CurrentHealth, 0.01f);
                Assert.Equal(1.5f * plain.Stats.GetCurrentValue(StatType.Attack), other.Stats.GetCurrentValue(StatType.Attack), 0.01f);
                other.Stash();
            }
        });
    }

    [Fact]
    public void RunesServeOnlyTheirWearer()
    {
        var rune = new ItemRepository().Items.First(item => item.baseStat.type == StatType.Proc_Burning);
        _game.Data.items.saves.Add(new() { id = "burns", itemId = rune.id, rarity = Rarity.Common });
        _game.Data.runes.GetSlot(rune.runeCategory).runeId = "burns";
        Enter();
        var pool = _game.Service<PvPSoldierPool>();
        var settings = _game.Service<SoldierManager>().GetSettings(SoldierType.Corn);
        _game.Do(() =>
        {
            for (var life = 0; life < 2; life++)
            {
                var own = pool.GetPlayer(settings, 1, Match.Player.Bases[0]);
                var other = pool.GetPlayer(settings, 1, Match.Opponent.Bases[0]);
                Assert.Equal((true, false), (Burns(own), Burns(other)));
                own.Stash();
                other.Stash();
            }
        });

        static bool Burns(PlayerController hero) => hero.StatusEffectTemplates.Any(effect => effect is BurningEffect);
    }

    /// <summary>Until the player's words are gone, he can say nothing else.</summary>
    [Fact]
    public void PlayersTalkOneThingAtATime()
    {
        Enter();
        PlayTo(PvPMatchPhase.Fight);
        var button = _game.Loop.Scene.Find<PvPEmojiPanel>().Object.Find<BaseButton>();
        _game.Click(button);
        _game.RunSeconds(0.5f);
        _game.Click(LocalizationKey.good_luck_text);
        _game.RunSeconds(1);
        Assert.Equal((false, true), (button.IsActive, _game.FindWords(LocalizationKey.good_luck_text) != null));
        _game.RunSeconds(2);
        Assert.Equal((true, false), (button.IsActive, _game.FindWords(LocalizationKey.good_luck_text) != null));
    }

    /// <summary>The check of the content tries their moves without a board.</summary>
    [Fact]
    public void OpponentsPlantWhatTheCheckExpects()
    {
        Enter();
        _game.Do(() => _game.Service<PvPDraft>().IsTimeHeld = true);
        _game.RunSeconds(30); // until he has made his own moves
        var (opponent, board) = (_game.Service<PvPOpponent>(), Match.Opponent.SlotsManagers[0]);
        foreach (var set in _game.Service<PvPMoveRepository>().MoveSets.Where(set => set.Difficulty == DifficultyType.Hard)) // they merge most
        {
            var trial = new PvPMoveTrial(_game.Service<PlaceableSettingsRepository>());
            _game.Do(board.Initialize);
            opponent.MoveSet = set;
            _game.Do(() => opponent.TakeSeat(board));
            foreach (var move in set.Rounds.OrderBy(round => round.Key).SelectMany(round => round.Value.Moves))
            {
                _game.Do(() => Assert.Equal((set.Name, move, true, true), (set.Name, move, trial.Play(move), opponent.Play(move))));
                _game.RunSeconds(0.5f); // a merge spreads
            }

            Assert.Equal(
                trial.Plants.Select(plant => (plant.Key.Ring, plant.Key.Index, plant.Value)).Order(),
                board.GetPlantSlots().Where(slot => slot.IsOccupied()).Select(slot => (slot.Ring, slot.Index, slot.SlottedPlaceable.Settings)).Order());
        }
    }

    private static int TokensOf(TestGame game) => (int)game.Service<CurrencyManager>().Get(CurrencyType.SeedToken);

    private void Enter()
    {
        _game.Reach(16);
        _game.EnterMatch(PvPLeagueType.Bronze, DifficultyType.Easy);
        _game.RunFrames(2);
    }

    /// <summary>Each fight ends at once, because one of the farms falls. Only a player who plants at once has to wait for the opponent.</summary>
    private void PlayTo(PvPMatchPhase phase, bool isWin = false)
    {
        for (var seconds = 0f; Match.Phase != phase; seconds += 0.1f)
        {
            Assert.True(seconds < 400, $"The match hangs in phase {Match.Phase} of round {Match.RoundCount}.");
            _game.RunSeconds(0.1f);
            if (phase == PvPMatchPhase.Waiting && Match.Phase == PvPMatchPhase.Draft)
                Drop(Cards.Views[0], Match.SlotsManagers[0].GetPlantSlots().First(slot => !slot.IsOccupied()));
            if (Match.Phase == PvPMatchPhase.Fight && phase != PvPMatchPhase.Fight)
                _game.Do(() => (isWin ? Match.Opponent : Match.Player).Bases[0].HealthTarget.ForceDamage(9999));
        }
    }

    /// <summary>Takes a card or a plant in hand, if there is one.</summary>
    private void Grab()
    {
        if ((Cards.Shown ? Cards.Views[1].ScreenPoint : Match.SlotsManagers[0].Plants.FirstOrDefault()?.ScreenPoint) is not { } point)
            return;

        _game.Loop.Input.MovePointer(point);
        _game.Loop.Input.Press();
        _game.RunSeconds(0.7f);
    }

    private void Drop(PlaceableItemView card, Slot slot)
    {
        _game.Loop.Input.MovePointer(card.ScreenPoint);
        _game.Loop.Input.Press();
        _game.RunFrames(2);
        _game.Loop.Input.MovePointer(slot.ScreenPoint);
        _game.RunFrames(2);
        _game.Loop.Input.Release();
        _game.RunFrames(3);
    }

    private void OpenAndCloseTheSettings()
    {
        _game.Do(() => _game.Service<SettingsManager>().ShowPopup());
        _game.RunSeconds(1);
        _game.Do(_game.Find<SettingsPopup>().CloseButton.Click);
        _game.RunSeconds(1);
    }
}
