using System.Numerics;

namespace Sproutmere.Engine.Tests;

public sealed class PointerTests : IDisposable
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly List<string> _heard = [];

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void AClickIsAPressAndAReleaseOnTheSameThing()
    {
        Open(UiParts.Canvas(order: 0, Area("left", 0, 0, 200, 200), Area("right", 300, 0, 200, 200)));

        Move(100, 100);
        Press();
        Release();
        Assert.Equal("left entered, left pressed, left released, left clicked", Heard());

        Press();
        Move(400, 100);
        Release();
        Assert.Equal("left pressed, left exited", Heard());
        Move(400, 100);
        Assert.Equal("right entered", Heard());

        // Away and back again still counts.
        Press();
        Move(250, 100);
        Move(400, 100);
        Release();
        Assert.Equal("right pressed, right exited, right entered, right released, right clicked", Heard());
    }

    /// <summary>A popup closes, and the player who tapped to get on taps once or twice more.</summary>
    [Theory]
    [InlineData(0.2, false, 4)]
    [InlineData(0.2, true, 2)] // or he would buy it twice; but he may want to
    [InlineData(0.7, false, 0)] // he has seen what is there now
    public void HastyPressesBelongToWhatWasThereBefore(double pause, bool hasPlayOpenedIt, int answeredPresses)
    {
        var popup = Area("popup", 0, 0, 200, 200);
        Open(UiParts.Canvas(order: 5, popup), UiParts.Canvas(order: 0, Area("play", 0, 0, 200, 200)));
        Move(100, 100);
        if (hasPlayOpenedIt)
        {
            popup.Object.Active = false;
            Press();
            Release();
            popup.Object.Active = true;
        }

        Press();
        Release();
        Assert.Equal(hasPlayOpenedIt, _loop.Pointer.IsAnswered);

        popup.Object.Active = false;
        var answered = new List<bool>();
        for (var i = 0; i < 6; i++)
        {
            for (var seconds = 0.0; seconds < pause; seconds += 0.05)
                _loop.Step(0.05);
            Press();
            answered.Add(_loop.Pointer.IsAnswered);
            Release();
        }

        Assert.Equal(answered.Select((_, i) => i < answeredPresses), answered); // whoever still goes on means it
    }

    /// <summary>He taps to get on, for longer than a second, until something costly comes up there, or answers at last.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void HastyPressesDontMeanWhatComesUnderThem(bool isAsleep)
    {
        var (popup, shop) = (Area("popup", 0, 0, 200, 200), Area("shop", 0, 0, 200, 200));
        Open(UiParts.Canvas(order: 5, popup), UiParts.Canvas(order: 0, shop));
        Move(100, 100);
        for (var i = 0; i < 9; i++)
        {
            Press();
            Release();
            (popup.Object.Active, shop.Object.Active, shop.Interactable) = (false, isAsleep, false);
            Run(0.2f);
        }

        (shop.Object.Active, shop.Interactable) = (true, true);
        Press();
        Assert.True(_loop.Pointer.IsAnswered);
    }

    /// <summary>He wants the next battle, and presses where "Play" will be while the menu is loading.</summary>
    [Fact]
    public void HastyPressesMeanThePlayThatTheyWaitedFor()
    {
        var play = Listen(new PointerArea { HearsFirstClick = true }, "play", 0, 0, 200, 200);
        Open(UiParts.Canvas(order: 0, play));
        play.Object.Active = false;
        Move(100, 100);
        Press();
        Release();
        Run(0.2f);

        play.Object.Active = true;
        Press();
        Assert.False(_loop.Pointer.IsAnswered);
    }

    [Theory]
    [InlineData(true, "close clicked, shop clicked")] // the second and the third click were still meant for the window
    [InlineData(false, "close clicked, shop clicked, shop clicked, shop clicked")] // the next row of a list may be claimed at once
    public void HastyClicksOpenNothingBehindAWindow(bool isWindow, string clicks)
    {
        var (shop, close) = (Button("shop", 0, 0, 200), Button("close", 0, 0, 200));
        Open(isWindow
            ? [UiParts.Canvas(order: 0, shop), UiParts.Canvas(order: 5, close)]
            : [UiParts.Canvas(order: 0, shop, close)]);
        close.Clicked += () => close.Object.Active = false;
        Move(100, 100);
        for (var i = 0; i < 4; i++)
        {
            Press();
            Release();
            for (var frames = 0; frames < 3; frames++)
                _loop.Step(0.05);
        }

        Assert.Equal(clicks, string.Join(", ", _heard.Where(heard => heard.EndsWith("clicked"))));
    }

    [Fact]
    public void WhatIsInFrontHearsThePointer()
    {
        var card = Area("card", 0, 0, 400, 400).With(Area("info", 150, 150, 100, 100));
        var curtain = UiParts.Group(Area("curtain", 0, 0, 400, 400));
        Open(UiParts.Canvas(order: 5, Area("popup", 0, 0, 100, 100)), UiParts.Canvas(order: 0, card, curtain));

        Assert.Equal("popup", At(50, 50));
        Assert.Equal("curtain", At(200, 200));

        curtain.Alpha = 0; // what can't be seen still covers
        Assert.Equal("curtain", At(200, 200));
        curtain.BlocksPointer = false;
        Assert.Equal("info", At(200, 200));
        Assert.Equal("card", At(20, 200));

        card.Object.Children[0].Transform.LocalScale = Vector2.Zero;
        Assert.Equal("card", At(200, 200));
        card.Object.Children[0].Transform.LocalScale = Vector2.One;

        card.Object.Add<Clip>();
        ((UiRect)card.Object.Children[0].Transform).AnchoredPosition += new Vector2(200, 0);
        Assert.Equal("info", At(390, 200));
        Assert.Null(At(410, 200));
    }

    [Fact]
    public void SmallButtonsAreHitBesideThemUnlessAnotherIsThere()
    {
        var (left, right) = (Button("left", 100, 100, 40), Button("right", 150, 100, 40));
        Open(UiParts.Canvas(order: 0, left, right, Area("far", 0, 300, 100, 100)));

        Assert.Equal("left", At(80, 120));
        Assert.Equal("left", At(138, 120)); // within reach of the right one
        Assert.Equal("right", At(200, 120));
        Assert.Null(At(240, 120));
    }

    [Fact]
    public void AButtonIsAlsoPressedWhereItsPartsAreSeen()
    {
        var word = UiParts.Label("Shop");
        var dot = UiParts.Image("icons/ui/dot");
        var shop = Button("shop", 100, 200, 100).With(word.Size(200, 44).CentreAt(50, 122), dot.Size(100).CentreAt(100, 0));
        Open(UiParts.Canvas(order: 0, shop, Button("next", 100, 50, 100)));

        Assert.Equal("shop", At(160, 178));
        Assert.Null(At(60, 178)); // the word is shorter than its room
        Assert.Equal("shop", At(225, 300));
        Assert.Null(At(247, 347)); // the dot is round

        word.CentreAt(50, 160);
        Assert.Equal("next", At(150, 140)); // it stands in front
        word.CentreAt(50, 122).Text = "";
        dot.Object.Active = false;
        Assert.Null(At(160, 178));
        Assert.Null(At(225, 300));
    }

    [Theory]
    [InlineData(600, 598)]
    [InlineData(60, 76)] // a small one is also pressed beside its edge
    public void AButtonThatGivesWayStillHearsWhoPressedItsEdge(float size, float place)
    {
        Open(UiParts.Canvas(order: 0, Button("play", 0, 0, size)));
        Move(place, size / 2);
        Run(0.2f);
        Press();
        Run(0.05f);
        Release();
        Assert.Equal("play entered, play pressed, play released, play clicked", Heard());
    }

    [Fact]
    public void APressBelongsToTheInterfaceOrToTheWorldUntilItEnds()
    {
        Open(UiParts.Canvas(order: 0, Area("panel", 0, 0, 200, 200)));
        Move(100, 100);
        Press();
        Move(500, 500);
        Assert.True(_loop.Pointer.IsTaken);
        Release();
        Assert.True(_loop.Pointer.IsTaken);

        Move(500, 500);
        Assert.False(_loop.Pointer.IsTaken);
        Press();
        Move(100, 100);
        Assert.False(_loop.Pointer.IsTaken);
        _heard.Clear();
        Release();
        Assert.Empty(_heard);
    }

    [Fact]
    public void ButtonsInTheWorldArePressedThroughTheCamera()
    {
        var sign = Area("sign", -1, -1, 2, 2).Object;
        var canvas = new SceneObject("vase", new UiRect { LocalPoint = new(3, 0) });
        canvas.Add(new Canvas { InWorld = true });
        canvas.Add(sign);
        var camera = new SceneObject("camera");
        camera.Add(new Camera { Size = 9.6f }); // 100 screen units a world unit
        Open(canvas, camera);

        Assert.Equal(new Box(740, 860, 200, 200), sign.ScreenBox);
        Assert.Equal("sign", At(930, 950));
        Assert.Null(At(950, 950));
    }

    [Fact]
    public void AnUnusableButtonMovesButDoesNothing()
    {
        var button = Button("buy", 0, 0, 200);
        var group = UiParts.Group(button);
        Open(UiParts.Canvas(order: 0, group));
        group.Interactable = false;

        Move(100, 100);
        Press();
        Run(0.1f);
        Assert.Equal(0.95f, button.Transform.LocalScale.X, 0.001f);
        Release();
        Assert.Equal(PointerShape.Arrow, _loop.Input.PointerShape);
        Assert.Equal("buy entered, buy pressed, buy released", Heard());

        group.Interactable = true;
        Press();
        Run(0.1f);
        Release();
        var largest = 0f;
        for (var i = 0; i < 20; i++, _loop.Step(0.01))
            largest = MathF.Max(largest, button.Transform.LocalScale.X);
        Assert.Equal((1.09f, 1.03f), (MathF.Round(largest, 2), MathF.Round(button.Transform.LocalScale.X, 2)));
        Assert.EndsWith("buy clicked", Heard());
        group.With(Area("veil", 0, 0, 200, 200));
        Assert.Throws<InvalidOperationException>(() => _loop.Pointer.Click(button));
    }

    [Fact]
    public void WhatIsDraggedIsDroppedOnTheTargetBelow()
    {
        var card = Area("card", 0, 0, 100, 100);
        card.Draggable = true;
        card.Dragged += () => card.Rect.Point += _loop.Pointer.Delta;
        var slot = Area("slot", 300, 0, 100, 100).Object.Add(new DropTarget());
        slot.Reached += thing => _heard.Add($"slot reached by {thing.Object.Name}");
        slot.Dropped += thing => _heard.Add($"slot got {thing.Object.Name}");
        Open(UiParts.Canvas(order: 0, slot, card));

        Move(50, 50);
        Press();
        Move(200, 50);
        Move(350, 50);
        Release();
        Assert.Equal("card entered, card pressed, slot reached by card, slot got card", Heard());
        Assert.Equal(350, card.Rect.Point.X);
    }

    [Fact]
    public void EscapeLeavesWhatWasOpenedLast()
    {
        var (shop, offer, reward) = (Area("shop", 0, 0, 9, 9), Area("offer", 0, 0, 9, 9), Area("reward", 0, 0, 9, 9));
        Open(UiParts.Canvas(order: 0, shop, offer, reward));
        _loop.Back.Enter(shop, () => Leave(shop));
        _loop.Back.Enter(offer, () => Leave(offer));
        _loop.Back.Enter(reward, null); // has to be taken

        PressEscape();
        Assert.Empty(_heard);
        reward.Object.Destroy();
        PressEscape();
        PressEscape();
        PressEscape();
        Assert.Equal("left offer, left shop", Heard());

        void Leave(PointerArea place)
        {
            _heard.Add($"left {place.Object.Name}");
            _loop.Back.Leave(place);
        }
    }

    private void Open(params SceneObject[] things)
    {
        _loop.Open(new("test", () => things));
        _loop.Step(0.01);
    }

    private PointerArea Area(string name, float x, float y, float width, float height) =>
        Listen(new PointerArea(), name, x, y, width, height);

    private PointerArea Button(string name, float x, float y, float size) => Listen(new Button(), name, x, y, size, size);

    private PointerArea Listen(PointerArea area, string name, float x, float y, float width, float height)
    {
        new SceneObject(name, new UiRect()).Add(area).Size(width, height).At(left: x, bottom: y);
        area.Entered += () => _heard.Add($"{name} entered");
        area.Exited += () => _heard.Add($"{name} exited");
        area.Pressed += () => _heard.Add($"{name} pressed");
        area.Released += () => _heard.Add($"{name} released");
        area.Clicked += () => _heard.Add($"{name} clicked");
        return area;
    }

    private string At(float x, float y) => _loop.Pointer.AreaAt(new(x, y))?.Object.Name;

    private string Heard()
    {
        var heard = string.Join(", ", _heard);
        _heard.Clear();
        return heard;
    }

    private void Move(float x, float y)
    {
        _loop.Input.MovePointer(new(x, y));
        _loop.Step(0.01);
    }

    private void Press()
    {
        _loop.Input.Press();
        _loop.Step(0.01);
    }

    private void Release()
    {
        _loop.Input.Release();
        _loop.Step(0.01);
    }

    private void PressEscape()
    {
        _loop.Input.Press(Key.Escape);
        _loop.Input.Release(Key.Escape);
        _loop.Step(0.01);
    }

    private void Run(float seconds)
    {
        for (var i = 0; i < seconds / 0.01f; i++)
            _loop.Step(0.01);
    }
}
