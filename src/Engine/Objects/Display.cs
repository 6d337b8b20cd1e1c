using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Knows what is to be drawn and in which order: the world through the camera, then the canvases over the screen.</summary>
public sealed class Display
{
    private readonly List<Visual> _world = [];
    private readonly List<Canvas> _canvases = [];
    private readonly List<float> _heights = [];

    /// <summary>The camera enabled last. Without one, a world unit is a screen unit.</summary>
    public Camera? Camera { get; internal set; }

    /// <summary>Whether it was ever drawn.</summary>
    public bool IsSeen { get; private set; }

    /// <summary>Leaves out the canvases over the screen, for whoever films the world. They can still be pressed.</summary>
    public bool ShowsOnlyWorld { get; set; }

    /// <summary>Moves the whole picture for a moment, in screen units: what can be felt more than seen.</summary>
    public Vector2 Jolt { get; set; }

    /// <summary>The light over the landscape that a window shows around the screen; the alpha is the strength.</summary>
    public Color Sky { get; set; }

    /// <summary>The canvases over the screen, the front one last.</summary>
    public IReadOnlyList<Canvas> Canvases
    {
        get
        {
            SortCanvases();
            return _canvases;
        }
    }

    /// <summary>What stands in the world, the front one last.</summary>
    internal IReadOnlyList<Visual> World
    {
        get
        {
            SortWorld();
            return _world;
        }
    }

    public Vector2 ToScreen(Vector2 worldPoint) => Camera?.ToScreen(worldPoint) ?? worldPoint;

    public Vector2 ToWorld(Vector2 screenPoint) => Camera?.ToWorld(screenPoint) ?? screenPoint;

    /// <summary>Gives all rows, texts and whatever else depends on its content the right size and place.</summary>
    public void Arrange()
    {
        for (var i = 0; i < _canvases.Count; i++)
            Arranging.Settle(_canvases[i].Object);
        for (var i = 0; i < _world.Count; i++)
        {
            if (_world[i] is Canvas)
                Arranging.Settle(_world[i].Object);
        }
    }

    /// <summary>Draws a frame; the view turns screen units into pixels.</summary>
    public void Draw(Painter painter, Matrix3x2 view)
    {
        IsSeen = true;
        Arrange();
        SortCanvases();
        DrawAll(painter, Matrix3x2.CreateTranslation(Jolt) * view);
        if (Jolt.Y != 0)
            DrawBaredEdge(painter, view);
    }

    // A jolt moves the picture away from an edge. There one that stands still fills the gap.
    private void DrawBaredEdge(Painter painter, Matrix3x2 view)
    {
        var height = MathF.Abs(Jolt.Y) + 2; // and what is soft of the moved one
        painter.View = view;
        painter.BeginClip(new(0, Jolt.Y > 0 ? 0 : Screen.Height - height, Screen.Width, height), Matrix3x2.Identity);
        DrawAll(painter, view);
        painter.EndClip();
    }

    private void DrawAll(Painter painter, Matrix3x2 view)
    {
        var first = _canvases.FindLastIndex(canvas => canvas.HidesOthers);
        if (first < 0 || ShowsOnlyWorld)
            DrawWorld(painter, view);
        for (var i = ShowsOnlyWorld ? _canvases.Count : Math.Max(0, first); i < _canvases.Count; i++)
        {
            painter.View = _canvases[i].InWorld ? ViewOfWorld(view) : view;
            DrawTree(_canvases[i].Object, painter);
        }

        painter.View = view;
    }

    /// <summary>Draws an object and all below it in tree order.</summary>
    public static void DrawTree(SceneObject top, Painter painter)
    {
        var visuals = top.Visuals;
        for (var i = 0; i < visuals.Count; i++)
        {
            if (visuals[i] is { IsActive: true, IsHidden: true })
                return;
        }

        for (var i = 0; i < visuals.Count; i++)
        {
            if (visuals[i].IsActive)
                visuals[i].Draw(painter);
        }

        var children = top.Branches;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].ActiveInTree && !IsLifted(children[i]) && Show(visuals, children[i]))
                DrawTree(children[i], painter);
        }

        for (var i = visuals.Count - 1; i >= 0; i--)
        {
            if (visuals[i].IsActive)
                visuals[i].DrawAfterChildren(painter);
        }
    }

    internal void Add(Visual visual)
    {
        var canvas = visual as Canvas;
        if (canvas is not { Lifted: true } && visual.Object.Parent?.FindAbove<Canvas>() != null
            || canvas == null && visual.Object.Get<Canvas>() != null)
            return;

        if (canvas is { IsOverScreen: true })
            _canvases.Add(canvas);
        else
            _world.Add(visual);
    }

    internal void Remove(Visual visual)
    {
        if (visual is Canvas { IsOverScreen: true } canvas)
            _canvases.Remove(canvas);
        else
            _world.Remove(visual);
    }

    internal void Refresh(Visual visual)
    {
        if (!visual.IsActive)
            return;

        Remove(visual);
        Add(visual);
    }

    private void DrawWorld(Painter painter, Matrix3x2 view)
    {
        painter.View = ViewOfWorld(view);
        SortWorld();
        for (var i = 0; i < _world.Count; i++)
        {
            if (_world[i] is Canvas)
                DrawTree(_world[i].Object, painter);
            else
                _world[i].Draw(painter);
        }
    }

    private Matrix3x2 ViewOfWorld(Matrix3x2 view) => Camera == null ? view : Camera.View * view;

    private static bool Show(List<Visual> visuals, SceneObject child)
    {
        for (var i = 0; i < visuals.Count; i++)
        {
            if (visuals[i].IsActive && !visuals[i].Shows(child))
                return false;
        }

        return true;
    }

    internal static bool IsLifted(SceneObject thing)
    {
        var visuals = thing.Visuals;
        for (var i = 0; i < visuals.Count; i++)
        {
            if (visuals[i] is Canvas { Lifted: true })
                return true;
        }

        return false;
    }

    // Among equals, what was shown later stays in front.
    private void SortCanvases()
    {
        for (var i = 1; i < _canvases.Count; i++)
        {
            for (var place = i; place > 0 && _canvases[place - 1].Order > _canvases[place].Order; place--)
                (_canvases[place - 1], _canvases[place]) = (_canvases[place], _canvases[place - 1]);
        }
    }

    // Little changes between two frames, so the list is nearly sorted and this walk nearly free.
    private void SortWorld()
    {
        _heights.Clear();
        for (var i = 0; i < _world.Count; i++)
        {
            var visual = _world[i];
            var height = visual.Transform.Point.Y;
            var place = i;
            while (place > 0 && IsInFront(_world[place - 1], _heights[place - 1], visual, height))
                place--;

            _heights.Insert(place, height);
            if (place == i)
                continue;
            _world.RemoveAt(i);
            _world.Insert(place, visual);
        }
    }

    private static bool IsInFront(Visual one, float height, Visual other, float otherHeight)
    {
        if (one.Layer != other.Layer)
            return one.Layer > other.Layer;
        if (one.Order != other.Order)
            return one.Order > other.Order;
        return height < otherHeight;
    }
}
