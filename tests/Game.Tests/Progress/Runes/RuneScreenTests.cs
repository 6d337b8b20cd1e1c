using System.Numerics;
using Core;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Tests;

/// <summary>The farm of the showcase wears an Oxheart (0) and a Lucky Clover (1), and owns another of these (15).</summary>
public sealed class RuneScreenTests : IDisposable
{
    private readonly SilentGame _game = SilentGame.Played(LocalizationLanguage.en);

    private RuneManager Runes => _game.Service<RuneManager>();
    private RuneItemGrid Grid => _game.Loop.Scene.Find<RunesContentView>().Grid;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ARuneIsWornFromTheMomentItFlies()
    {
        OpenPage();
        var rune = Grid.First.Model; // there is no rune for utility yet, so the best of these comes first
        Assert.Equal((ItemIdentifier.RuneKingseed, RuneEquipHint.EmptySlot), (rune.Data.id, rune.EquipHint));
        _game.Click(Grid.First);
        _game.RunSeconds(0.5f);
        _game.Click(equip);
        _game.RunFrames(1);
        Assert.True(Runes.IsEquipped(rune.SaveId));
        Assert.Equal(rune, Grid.First.Model);

        _game.RunSeconds(1);
        Assert.NotEqual(rune, Grid.First.Model);
    }

    [Theory]
    [InlineData("5", true)] // the worn Lucky Clover is rare, this one epic
    [InlineData("11", false)] // the worn Oxheart is epic, this one common
    public void OnlyABetterRuneHasTheGreenButton(string saveId, bool isBetter)
    {
        var popup = _game.Open<RuneInfoPopup>();
        _game.Do(() => popup.Show(_game.Service<RuneUIBridge>().GetOwnedRunes().Find(rune => rune.SaveId == saveId), () => { }));
        _game.RunSeconds(0.5f);
        Assert.Equal(isBetter, popup.ActionButton.IsActive);
        Assert.NotNull(_game.FindWords(replace));
    }

    [Fact]
    public void OnlyRunesThatWereOnThePageAreNoLongerNew()
    {
        OpenPage();
        GoTo(TabContentType.Shop);
        string rune = null;
        _game.Do(() => rune = Runes.GrantRunes([new(ItemIdentifier.RuneRam, Rarity.Common, Tier.Undefined, 1)])[0]);
        GoTo(TabContentType.Deck);
        Assert.Equal([rune], _game.Data.items.saves.Where(save => save.isNew).Select(save => save.id));

        GoTo(TabContentType.Runes);
        GoTo(TabContentType.Troops);
        Assert.DoesNotContain(_game.Data.items.saves, save => save.isNew);

        void GoTo(TabContentType page)
        {
            _game.Do(() => _game.Service<TabsNavigator>().ShowTabContent(page));
            _game.RunFrames(2);
        }
    }

    [Fact]
    public void WhatWasWornIsNotNew()
    {
        _game.Do(() =>
        {
            var rune = Runes.GrantRunes([new(ItemIdentifier.RuneRam, Rarity.Common, Tier.Undefined, 1)])[0];
            Runes.Equip(rune);
            Runes.Unequip(Runes.GetRuneContext(rune).RuneCategory);
            Assert.False(Runes.GetRuneContext(rune).Save.isNew);
        });
    }

    [Fact]
    public void WheneverTheGameEndsNoRuneIsLostOrDoubled() => Interruptions.LoseAndDoubleNothing(
        data => string.Join(
            ' ',
            [
                $"{data.currency.currencies.Find(currency => currency.type == CurrencyType.Gem).amount}",
                .. data.items.saves.Select(rune => $"{rune.id}{rune.rarity}"),
                .. data.runes.slots.Select(slot => slot.runeId).Where(rune => rune != null),
            ]),
        game => game.Open<RuneChestPurchasePopup>().Object.FindAll<PayButton>().First(button => button.IsActive).Click(),
        game => game.Service<RuneManager>().TryMerge("1", ["15"]),
        game =>
        {
            game.Open(ScreenState.All.Single(state => $"{state}" == nameof(RunesContentView)));
            game.Click(game.Loop.Scene.Find<RunesContentView>().Grid.First);
            game.RunSeconds(0.5f);
            game.Click(equip);
        });

    [Fact]
    public void HundredsOfRunesNeedNoMoreCellsThanAFew()
    {
        OpenPage();
        var cells = Grid.Object.FindAll<RuneItemView>().Count;
        _game.Do(() => Runes.GrantRunes([new(ItemIdentifier.RuneRam, Rarity.Common, Tier.Undefined, 480), new(ItemIdentifier.RuneRam, Rarity.Mythical, Tier.Undefined, 1)]));
        _game.RunFrames(1);
        Assert.Equal(Rarity.Legendary, Grid.First.Model.Grade.rarity); // an empty place is more urgent

        _game.Do(() => Grid.Object.Find<ScrollView>().NormalizedPosition = Vector2.Zero);
        _game.RunFrames(2);

        Assert.Equal(cells, Grid.Object.FindAll<RuneItemView>().Count);
        Assert.Null(Grid.First);
        Assert.Contains(Grid.Object.FindAll<RuneItemView>(), cell => cell.Model?.Data.id == ItemIdentifier.RuneRam);
    }

    /// <summary>Compares the memory used up meanwhile, which grows with the work and doesn't depend on who else needs the processor.</summary>
    [Fact]
    public void HundredsOfRunesTakeLittleMoreWorkToShowThanAFew()
    {
        using var few = Fill(5);
        using var many = Fill(500);
        var visits = Enumerable.Range(0, 4).Select(_ => (Few: Visit(few), Many: Visit(many))).ToList();
        Assert.True(visits.Min(visit => visit.Many) < 3 * visits.Min(visit => visit.Few), string.Join(' ', visits));

        static SilentGame Fill(int count)
        {
            var game = new SilentGame(data =>
            {
                (data.chapters.endlessLevelIndex, data.chapters.currentLevelIndex) = (13, 12);
                data.items.saves = [.. Enumerable.Range(0, count).Select(i => new ItemSave
                {
                    id = $"{i}", itemId = ItemIdentifier.RuneOxheart + i % 8, rarity = (Rarity)(1 + i % 5),
                })];
            });
            game.Loop.Open(SceneList.Template(Scenes.MainMenu));
            game.RunSeconds(1);
            return game;
        }

        static long Visit(SilentGame game)
        {
            game.Do(() => game.Service<TabsNavigator>().ShowTabContent(TabContentType.Artifacts));
            game.RunSeconds(0.5f);
            var start = GC.GetAllocatedBytesForCurrentThread();
            game.Do(() => game.Service<TabsNavigator>().ShowTabContent(TabContentType.Runes));
            var list = game.Find<RunesContentView>().Grid.Object.Find<ScrollView>();
            for (var step = 0; step < 60; step++)
            {
                game.Do(() => list.NormalizedPosition = new(0, 1 - step / 60f));
                game.RunFrames(1);
            }

            return GC.GetAllocatedBytesForCurrentThread() - start;
        }
    }

    [Fact]
    public void TheSmithMergesWhatThePlayerChooses()
    {
        var panel = _game.Open<RuneMergePanel>();
        Choose("1");
        Assert.NotNull(_game.FindWords(rune_merge_bubble_same_rune));
        Choose("8"); // another rune is of no use
        Assert.Null(_game.FindWords(merge));
        Choose("15");
        _game.Click(merge);

        // It is done before anyone sees it.
        Assert.Equal((Rarity.Epic, true), (Runes.GetRuneContext("1").Grade.rarity, Runes.IsEquipped("1")));
        Assert.Null(Runes.GetRuneContext("15"));
        _game.RunSeconds(3.5f);
        Assert.NotNull(_game.FindWords(fusion_successful));
        _game.Click(tap_to_close);
        _game.RunSeconds(0.5f);
        Assert.NotNull(_game.FindWords(rune_merge_bubble_welcome));

        void Choose(string rune)
        {
            _game.Click(panel.Object.Find<RuneItemGrid>().GetView(rune));
            _game.RunFrames(2);
        }
    }

    [Fact]
    public void WhatAPackShowsIsWhatItGives()
    {
        var before = _game.Data.items.saves.ToList();
        var pack = new RewardData
        {
            type = RewardType.RunePack, runePack = new(RuneCategory.Power, Rarity.Epic, Tier.Undefined, 0, false, 0, 0, amountFixed: 3),
        };
        _game.Do(() => _game.Service<RewardManager>().ClaimWithPopup(pack, ResourceInfo.Undefined));
        _game.RunSeconds(1);
        var shown = _game.Find<PopupRewardsClaimed>().Object.FindAll<RewardCell>().ConvertAll(cell => cell.Icon.Picture);
        _game.Click(tap_to_continue);
        _game.RunSeconds(1);
        var found = _game.Data.items.saves.Except(before).ToList();
        Assert.Equal((3, shown.Count), (found.Count, found.DistinctBy(rune => rune.itemId).Count()));
        Assert.All(found, rune => Assert.Contains(ItemData.GetIcon(rune.itemId), shown));
    }

    [Fact]
    public void ChestsOpenOneAfterTheOther()
    {
        var chests = _game.Service<RuneChestManager>();
        var owned = _game.Data.items.saves.Count;
        _game.Do(() =>
        {
            Open(RuneChestType.Normal, 1);
            Open(RuneChestType.Golden, 1);
            Open(RuneChestType.Normal, 2); // joins the first
        });
        Assert.Equal(owned + 4, _game.Data.items.saves.Count);

        Task showing = null;
        _game.Do(() => showing = chests.Showing);
        for (var taps = 0; taps < 5; taps++) // three runes, all of them, and the golden one
        {
            Assert.False(showing.IsCompleted);
            _game.RunSeconds(3);
            _game.Click(tap_to_continue);
        }

        _game.RunSeconds(1);
        Assert.True(showing.IsCompleted);

        void Open(RuneChestType type, int runes) =>
            chests.Open(RuneChestsRepository.OfTheGame.GetChest(type), new(runes, default), ResourceInfo.Undefined);
    }

    /// <summary>Only once it can be read, never by the second half of a double click, and nothing below hears of it.</summary>
    [Fact]
    public void ATapBesideARuneWindowClosesIt()
    {
        var corner = new Vector2(60, 60);
        Try<RuneChestPurchasePopup>();
        Try<RuneChestDropRatePopup>();
        Try<RuneInfoPopup>();
        Try<RuneStatsPopup>();

        void Try<T>() where T : IPopup
        {
            var (popup, openings, below) = (_game.Find<T>(), 0, new PointerArea());
            below.Clicked += () =>
            {
                openings++;
                popup.Show();
            };
            _game.Do(() => _game.Loop.Scene.Add(Ui.Canvas(CanvasOrder.Panels, Ui.Area().Also(below))));
            foreach (var (seconds, isShown) in new[] { (0, true), (0.15f, true), (0.45f, true), (1, false), (0.15f, false) })
            {
                _game.RunSeconds(seconds);
                _game.Click(corner);
                Assert.Equal((isShown, 1), (popup.Shown && Front() == popup, openings));
            }

            _game.RunSeconds(1);
            below.Object.Destroy();
        }

        IPopup Front() => _game.Ask(() => PopupManager.Instance.Front);
    }

    private void OpenPage() => _game.Open(ScreenState.All.Single(state => $"{state}" == nameof(RunesContentView)));
}
