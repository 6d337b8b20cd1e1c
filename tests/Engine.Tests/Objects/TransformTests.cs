using System.Numerics;

namespace Sproutmere.Engine.Tests;

public sealed class TransformTests
{
    [Fact]
    public void AChangedParentMovesWhatHangsOnIt()
    {
        var arm = new SceneObject("arm");
        var hand = arm.Add(new SceneObject("hand"));
        hand.Transform.LocalPoint = new(2, 0);
        Assert.Equal(new Vector2(2, 0), hand.Transform.Point);

        arm.Transform.Point = new(10, 5);
        arm.Transform.Rotation = 90;
        arm.Transform.LocalScale = new(2, 2);

        Near(new(10, 9), hand.Transform.Point);

        hand.SetParent(new SceneObject(), keepWorldPlace: true);
        Near(new(10, 9), hand.Transform.Point);
        Assert.Equal(90, hand.Transform.LocalRotation);
        Assert.Equal(2, hand.Transform.LocalScale.X);
    }

    [Fact]
    public void RectanglesFollowTheirAnchors()
    {
        var screen = new UiRect { Pivot = Vector2.Zero, Size = Screen.Size };
        var page = new SceneObject("screen", screen);
        var panel = new UiRect();
        page.Add(new SceneObject("panel", panel));
        panel.Fill(left: 100, top: 20, right: 60, bottom: 40);
        var corner = new UiRect { Anchor = Vector2.One, Pivot = Vector2.One, Size = new(50, 30), AnchoredPosition = new(-10, -10) };
        panel.Object.Add(new SceneObject("corner", corner));

        Assert.Equal(new Box(100, 40, 920, 1860), panel.WorldBox);
        Assert.Equal(new Box(960, 1860, 50, 30), corner.WorldBox);

        screen.Size = new(1080, 1000);
        Assert.Equal(new Box(100, 40, 920, 940), panel.WorldBox);
        Assert.Equal(new Box(960, 940, 50, 30), corner.WorldBox);
    }

    private static void Near(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 0.001f, $"expected {expected}, was {actual}");
}
