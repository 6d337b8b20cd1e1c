using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Where things are seen, in screen units: parts of the interface, also of a canvas in the world, and figures.</summary>
public static class OnScreen
{
    extension(IPart part)
    {
        public Vector2 ScreenPoint => part.ToScreen(part.Object.Transform.Point);

        /// <summary>Whether it stands where the player looks, and neither beyond the end of a list nor below the bars at the edges.</summary>
        public bool IsInSight => part.Object.ActiveInTree && part.ScreenPoint.Y is > Screen.Height * 0.2f and < Screen.Height * 0.8f;

        /// <summary>The upright rectangle around a part of the interface.</summary>
        public Box ScreenBox
        {
            get
            {
                var box = part.Object.Transform is UiRect rect ? rect.WorldBox : new Box(part.Object.Transform.Point.X, part.Object.Transform.Point.Y, 0, 0);
                var (low, high) = (part.ToScreen(new(box.X, box.Y)), part.ToScreen(new(box.Right, box.Top)));
                return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
            }
        }

        /// <summary>Takes a point of the screen to the world that the thing stands in.</summary>
        public Vector2 FromScreen(Vector2 point) => part.IsOverScreen ? point : part.Object.Scene!.Loop.Display.ToWorld(point);

        private Vector2 ToScreen(Vector2 worldPoint) => part.IsOverScreen ? worldPoint : part.Object.Scene!.Loop.Display.ToScreen(worldPoint);

        // One unit of a canvas over the screen is one unit of the screen.
        private bool IsOverScreen => part.Object.FindAbove<Canvas>() is { InWorld: false };
    }
}
