namespace TobHelper;

/// <summary>Hands out the same few items in turn, without end.</summary>
public sealed class CircularList<T>(IEnumerable<T> items)
{
    private readonly T[] _items = [.. items];
    private int _next;

    public T Next()
    {
        var item = _items[_next];
        _next = (_next + 1) % _items.Length;
        return item;
    }
}
