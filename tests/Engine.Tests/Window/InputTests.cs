using System.Numerics;

namespace Sproutmere.Engine.Tests;

public class InputTests
{
    private readonly Input _input = new();

    [Fact]
    public void AQuickClickShowsPressAndReleaseWhereTheyHappened()
    {
        _input.MovePointer(new(100, 200));
        _input.Press();
        _input.MovePointer(new(300, 400));
        _input.Release();
        _input.MovePointer(new(500, 600));

        Assert.Equal(("pressed", new Vector2(100, 200)), NextFrame());
        Assert.Equal(("released", new Vector2(300, 400)), NextFrame());
        Assert.Equal(("up", new Vector2(500, 600)), NextFrame());
    }

    [Fact]
    public void TwoClicksAtOnceAreMoreThanAFrameCanShow()
    {
        for (var click = 0; click < 2; click++)
        {
            _input.Press();
            _input.Release();
        }

        Assert.True(_input.IsBehind);
        NextFrame();
        NextFrame();
        Assert.False(_input.IsBehind);
    }

    [Fact]
    public void KeysWheelAndTextCountForOneFrame()
    {
        _input.Press(Key.X);
        _input.Release(Key.X);
        _input.Press(Key.Control);
        _input.TurnWheel(1);
        _input.TurnWheel(1);
        _input.Type("Zoë");

        _input.NextFrame();
        Assert.True(_input.IsKeyPressed(Key.X) && _input.IsKeyPressed(Key.Control));
        Assert.False(_input.IsKeyHeld(Key.X));
        Assert.Equal((2, "Zoë"), (_input.Wheel, _input.Typed));

        _input.Press(Key.Control); // repeated by the keyboard while held
        _input.NextFrame();
        Assert.False(_input.IsKeyPressed(Key.X) || _input.IsKeyPressed(Key.Control));
        Assert.True(_input.IsKeyHeld(Key.Control));
        Assert.Equal((0, ""), (_input.Wheel, _input.Typed));
    }

    private (string State, Vector2 Position) NextFrame()
    {
        _input.NextFrame();
        var state = _input.IsPressed ? "pressed" : _input.IsReleased ? "released" : _input.IsHeld ? "held" : "up";
        return (state, _input.Pointer);
    }
}
