using System.Numerics;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class MotionTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Canvas _screen = Ui.Canvas(0);

    public MotionTests() => _game.Do(() => _game.Loop.Scene.Add(_screen));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AChainOfMotionsTellsWhenItsLastIsDone()
    {
        var grow = new UIScaleAnimation(0, 1) { Duration = 0.2f };
        var move = new UIMoveAnimation(new(-100, 0), new(50, 0)) { Duration = 0.2f, Next = grow };
        var part = Ui.Area().Size(10).Also(grow).Also(move);
        _screen.With(part);

        var calls = 0;
        _game.Do(() => move.Animate(() => calls++));
        _game.RunSeconds(0.25f);
        Assert.Equal((0, new Vector2(50, 0)), (calls, ((UiRect)part.Transform).AnchoredPosition));
        _game.RunSeconds(0.25f);
        Assert.Equal((1, Vector2.One), (calls, part.Transform.LocalScale));
    }

    [Fact]
    public void WhatFollowsAnEndlessMotionBeginsAtOnce()
    {
        var calls = 0;
        var turn = new UIRotationAnimation(0, 90) { Loops = -1 };
        _screen.With(Ui.Area().Also(turn));
        _game.Do(() => turn.Animate(() => calls++));
        Assert.Equal(1, calls);
    }

    [Fact]
    public void AnEffectLeavesItsObjectAsItWas()
    {
        var tag = Ui.Area().Size(10).Turn(8).Also(new UIRotationWobbleEffect());
        _screen.With(tag);
        _game.RunSeconds(0.3f);
        Assert.NotEqual(8, tag.Transform.LocalRotation);
        _game.Do(() => tag.Active = false);
        Assert.Equal(8, tag.Transform.LocalRotation);
    }

    [Fact]
    public void AnArrowKeepsItsPlaceHoweverOftenItsPageIsLeft()
    {
        var arrow = Ui.Area().Size(10).Also(new UIArrowAnimation());
        _screen.With(arrow);
        var place = ((UiRect)arrow.Transform).AnchoredPosition;
        _game.RunSeconds(0.3f);
        Assert.NotEqual(place, ((UiRect)arrow.Transform).AnchoredPosition);
        _game.Do(() => arrow.Active = false);
        Assert.Equal(place, ((UiRect)arrow.Transform).AnchoredPosition);
    }

    [Fact]
    public void RisingWordsBeginAnewFromTheirPlace()
    {
        var text = Ui.FadeText(40).At(top: 0);
        _screen.With(text);
        _game.Do(() => text.Play("-5m"));
        _game.RunFrames(1);
        Assert.InRange(text.Rect.AnchoredPosition.Y, 0, 5); // though only now its size is known
        _game.RunSeconds(1);
        Assert.True(text.Alpha < 1);
        _game.Do(() => text.Play("-3m"));
        Assert.Equal((Vector2.Zero, 1f), (text.Rect.AnchoredPosition, text.Alpha));
        _game.RunSeconds(3);
        Assert.False(text.Object.Active);
    }

    /// <summary>14K is shorter than 13.9K and 14.1K: what stands beside the counter would hop.</summary>
    [Fact]
    public void ACounterLeavesOutTheWholeThousandsThatItPasses()
    {
        var counter = _game.Ask(() => Ui.CurrencyLabel(CurrencyType.Gem, hasShop: false));
        _game.Do(() => _screen.With(counter));
        Assert.Equal(["13K"], Gain(13_000));
        Assert.Equal(["15K"], Gain(2_000));

        HashSet<string> Gain(float gems)
        {
            _game.Do(() => _game.Service<CurrencyManager>().Add(CurrencyType.Gem, gems, default));
            var seen = new HashSet<string>();
            for (var frame = 0; frame < 70; frame++)
            {
                _game.RunFrames(1);
                if (counter.ValueText.Text is [_, _, 'K'] text)
                    seen.Add(text);
            }

            return seen;
        }
    }

    [Fact]
    public void TheWhiteLayerOfABarFollowsLater()
    {
        var bar = Ui.Bar("red", 40);
        var (white, fill) = (bar.Object.Children[0].Get<Image>(), bar.Object.Children[1].Get<Image>());
        _screen.With(bar);
        bar.SetFill(1, animate: false);
        _game.Do(() => bar.SetFill(0.4f));
        _game.RunSeconds(0.45f);
        Assert.Equal((0.4f, 1f), (fill.Amount, white.Amount));
        _game.RunSeconds(0.3f);
        Assert.Equal(0.4f, white.Amount);
    }

    [Fact]
    public void OnlyTheCounterThatAPopupWantsShinesOverIt()
    {
        var gems = Ui.Counter(TobHelper.CurrencyType.Gem, Ui.Image("icons/gem"), Ui.Label("5"));
        var tools = Ui.Counter(TobHelper.CurrencyType.Tool, Ui.Image("icons/tool"), Ui.Label("5"));
        _screen.With(gems, tools);
        var shop = _game.Open<GemShop>();
        Assert.Equal((true, false), (gems.Object.Get<Canvas>().Lifted, tools.Object.Get<Canvas>().Lifted));

        _game.Open<TobHelper.MiniInfoPopup>(); // a bubble in the shop
        Assert.True(gems.Object.Get<Canvas>().Lifted);

        _game.Do(shop.Hide);
        _game.RunSeconds(0.3f);
        Assert.False(gems.Object.Get<Canvas>().Lifted);
    }

    private sealed class GemShop : TobHelper.IPopup
    {
        protected internal override IReadOnlyList<Enum> Spotlights => [TobHelper.CurrencyType.Gem];

        public static SceneObject Template() => Ui.Popup<GemShop>(_ => []);
    }

    [Fact]
    public void WhatIsTooMuchForALevelGoesOnInTheNext()
    {
        var bar = ProgressBar.Template(600);
        _screen.With(bar);
        _game.Do(() => bar.Fill(0.8f));
        _game.RunSeconds(1);
        _game.Do(() => bar.Fill(0.5f));
        _game.RunSeconds(3);
        Assert.Equal(2, bar.Level);
        Assert.Contains(bar.Object.FindAll<Label>(), label => label.Text == "30%");
    }

    [Theory]
    [InlineData(9, 3, 100, 100)]
    [InlineData(10, 4, 75, 100)]
    [InlineData(3, 3, 100, 120)] // no cell is higher than allowed
    public void CellsShareTheRoomOfTheirGrid(int cells, int columns, float width, float height)
    {
        var grid = Ui.Grid(1, 0).Size(300, 300).Also(new Core.GridLayoutCellSizeFitter(maxHeight: 120));
        _screen.With(grid);
        _game.Do(() => grid.With([.. Enumerable.Range(0, cells).Select(_ => Ui.Area())]));
        Assert.Equal((columns, new Vector2(width, height)), (grid.Columns, grid.CellSize.Value));
    }
}
