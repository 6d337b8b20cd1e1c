namespace Sproutmere.Engine;

/// <summary>Hears what is dragged over it and let go there. What is dragged is an area that is <see cref="PointerArea.Draggable"/>.</summary>
public sealed class DropTarget : Component
{
    public event Action<PointerArea>? Reached;
    public event Action<PointerArea>? Left;
    public event Action<PointerArea>? Dropped;

    internal void TellReached(PointerArea thing) => Reached?.Invoke(thing);

    internal void TellLeft(PointerArea thing) => Left?.Invoke(thing);

    internal void TellDropped(PointerArea thing) => Dropped?.Invoke(thing);
}
