using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Shows something that stands elsewhere in the world as one picture, as a second camera would: a hero who poses off the field.</summary>
public sealed class WorldPicture : Visual, IHasLook
{
    private DrawnPicture? _picture;
    private Box _view;

    public SceneObject? Subject { get; set; }

    /// <summary>The part of the world that fills the rectangle, in its own shape.</summary>
    public Box View
    {
        get => _view;
        set
        {
            _view = value;
            DropPicture();
        }
    }

    public Look Look { get; set; }

    public override void Draw(Painter painter)
    {
        if (!Subject.Exists() || !Subject.ActiveInTree)
            return;

        var scale = MathF.Min(Rect.Width / View.Width, Rect.Height / View.Height);
        _picture ??= new DrawnPicture(View, scale);
        _picture.Refresh();
        if (painter.BeginPicture(_picture))
        {
            Display.DrawTree(Subject, painter);
            painter.EndPicture();
        }

        painter.Draw(_picture.Picture, Box.Around(Rect.Box.Centre, View.Size * scale), Rect.ToWorld, Look);
    }

    protected override void OnDestroyed() => DropPicture();

    private void DropPicture()
    {
        _picture?.Dispose();
        _picture = null;
    }
}
