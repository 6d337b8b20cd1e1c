using System.Numerics;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>The buttons of features in the menu.</summary>
public sealed class MenuSidesTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Way[] _left = [new("gift"), new("missions")];
    private readonly Way[] _right = [.. Enumerable.Range(0, 6).Select(_ => new Way("farm"))];

    public MenuSidesTests()
    {
        _game.Do(() => _game.Loop.Scene.Add(Ui.Canvas(CanvasOrder.Panels, MenuSides.Template(_left, _right))));
        _game.RunSeconds(1);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AHiddenButtonLeavesItsRoomAndOneTooManyChangesSides()
    {
        Assert.Equal([.. _left, _right[5]], ButtonsAt(x => x < 540));
        Assert.Equal(_right[..5], ButtonsAt(x => x > 540));

        var first = _right[0].Rect.WorldBox.Centre;
        _left[0].IsThere = _right[0].IsThere = false;
        _game.RunSeconds(1);
        Assert.Equal([_left[1]], ButtonsAt(x => x < 540));
        Assert.Equal(_right[1..], ButtonsAt(x => x > 540));
        Assert.Equal(first, _right[1].Rect.WorldBox.Centre);
    }

    [Fact]
    public void AButtonSaysWhatWaitsThereAndForHowLong()
    {
        var (way, others) = (_left[0], _left[1]);
        (way.Gifts, way.Rest) = (3, 7200);
        _game.RunSeconds(0.5f);
        Assert.Equal(["2h 0m", "3"], WordsOn(way));
        Assert.Equal(["Gifts", ""], WordsOn(others));
        Assert.False(others.Object.Find<Badge>().IsActive);

        foreach (var sign in new IPart[] { way.Object.Find<Label>(), way.Object.Find<Badge>() })
            _game.Click(sign.ScreenPoint + (sign is Badge ? new Vector2(20, 0) : new Vector2(0, -15))); // beyond the button's edge
        Assert.Equal(2, way.Visits);
    }

    [Fact]
    public void ALockedButtonSaysWhenItOpensAndLeadsNowhere()
    {
        var way = _right[2];
        way.Level = 12;
        _game.RunSeconds(0.5f);
        Assert.False(way.IsShown);

        way.IsSeenLocked = true;
        way.Gifts = 3;
        _game.RunSeconds(0.5f);
        Assert.Contains("Lv. 12", WordsOn(way));
        Assert.False(way.Object.Find<Badge>().IsActive);
        _game.Click(way);
        Assert.Equal(0, way.Visits);

        way.Level = 0;
        _game.RunSeconds(0.5f);
        _game.Click(way);
        Assert.Equal(1, way.Visits);
    }

    private Way[] ButtonsAt(Func<float, bool> side) =>
        [.. _left.Concat(_right).Where(way => way.IsShown && side(way.Rect.WorldBox.Centre.X)).OrderByDescending(way => way.Rect.WorldBox.Centre.Y)];

    private static string[] WordsOn(Way way) => [.. way.Object.FindAll<Label>().Select(label => label.Text)];

    private sealed class Way(string icon) : MenuButton($"icons/{icon}", LocalizationKey.gifts)
    {
        public bool IsThere { get; set; } = true;
        public bool IsSeenLocked { get; set; }
        public int Level { get; set; }
        public int Gifts { get; set; }
        public float Rest { get; set; }
        public int Visits { get; private set; }

        protected override bool IsOffered => IsThere;
        protected override bool ShowsLock => IsSeenLocked;
        protected override int UnlockLevel => Level;
        protected override int NewsCount => Gifts;
        protected override float SecondsLeft => Rest;

        protected override void Open() => Visits++;
    }
}
