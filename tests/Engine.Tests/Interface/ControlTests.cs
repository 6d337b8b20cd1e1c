using System.Numerics;

namespace Sproutmere.Engine.Tests;

public sealed class ControlTests : IDisposable
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly Canvas _screen = UiParts.Canvas(order: 0);

    public ControlTests()
    {
        _loop.Open(new("test", () => [_screen]));
        _loop.Step(0.01);
    }

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void ATextIsTypedUntilEnterEscapeOrAPressElsewhere()
    {
        var hint = UiParts.Label("Your name");
        var input = UiParts.Area(hint).Size(400, 100).Add(new TextInput { Line = UiParts.Label(""), Hint = hint, MostCharacters = 8 });
        _screen.With(input.With(input.Line));
        var submitted = 0;
        input.Submitted += () => submitted++;

        _loop.Input.Type("too early");
        _loop.Step(0.01);
        _loop.Pointer.Click(input);
        Assert.Equal(input.Object.ScreenBox, _loop.Input.TypingAt);

        Type("<b>🌱");
        Press(Key.Left);
        Type("\b\bx");
        Assert.Equal("<x🌱", input.Text);
        Assert.False(hint.Object.Active);
        Press(Key.End);
        Type("\b12345678");
        Assert.Equal("<x123456", input.Text);
        _loop.Input.Press(Key.Control);
        Press(Key.A);
        _loop.Input.Release(Key.Control);
        Type("new");
        Assert.Equal("new", input.Text);

        Press(Key.Enter);
        Assert.Equal((1, false), (submitted, input.IsTyping));
        _loop.Pointer.Click(input);
        Press(Key.Escape);
        Assert.False(input.IsTyping);
        Assert.Null(_loop.Input.TypingAt);
    }

    [Fact]
    public void AVeilLetsThePointerThroughItsOpenings()
    {
        var (play, shop) = (Place("play", 100), Place("shop", 400));
        var veil = UiParts.Area().Add(new Veil());
        veil.Openings.Add(new(play) { Margin = 10 });
        _screen.With(play, shop, veil);
        _loop.Step(0.01);

        Assert.Same(play.Get<PointerArea>(), _loop.Pointer.AreaAt(new(100, 100)));
        Assert.Null(_loop.Pointer.AreaAt(new(155, 100))); // within the margin
        Assert.Same(veil, _loop.Pointer.AreaAt(new(400, 100)));
    }

    [Fact]
    public void ASliderFollowsThePointer()
    {
        var slider = UiParts.Area().Size(200, 40).CentreAt(200, 100).Add(new Slider { Handle = new UiRect() });
        slider.With(new SceneObject("handle", slider.Handle));
        slider.Value = 2;
        Assert.Equal(1, slider.Value);
        _screen.With(slider);

        var heard = new List<float>();
        slider.Changed += () => heard.Add(slider.Value);
        _loop.Input.MovePointer(new(150, 1820));
        _loop.Input.Press();
        Step(2);
        _loop.Input.MovePointer(new(250, 1700));
        Step(1);
        Assert.Equal([0.25f, 0.75f], heard);
        Assert.Equal(new(250, 1820), slider.Handle.Point);
    }

    [Fact]
    public void OnlyTheWordsOfALinkCanBePressed()
    {
        var links = new Links();
        var label = UiParts.Label("Fights <link=skill>bravely</link>", 40).Also(links).At(left: 0, bottom: 0);
        string followed = null;
        links.Followed += id => followed = id;
        _screen.With(label);
        _loop.Step(0.01);

        Assert.Null(_loop.Pointer.AreaAt(new(30, 25)));
        _loop.Input.MovePointer(new(label.Rect.Width - 30, 25));
        _loop.Input.Press();
        _loop.Input.Release();
        Step(3);
        Assert.Equal("skill", followed);
    }

    private static SceneObject Place(string name, float x)
    {
        var place = UiParts.Area().Size(100, 100).CentreAt(x, Screen.Height - 100).Also(new PointerArea());
        place.Name = name;
        return place;
    }

    private void Type(string text)
    {
        _loop.Input.Type(text);
        _loop.Step(0.01);
    }

    private void Press(Key key)
    {
        _loop.Input.Press(key);
        _loop.Input.Release(key);
        _loop.Step(0.01);
    }

    private void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
            _loop.Step(0.01);
    }
}
