namespace Sproutmere;

/// <summary>A value that tells of every write, also when it stays the same.</summary>
public sealed class Observable<T>(T defaultValue = default)
{
    private T _value = defaultValue;

    public event Action<T> OnChanged;

    public T Value
    {
        get => _value;
        set
        {
            _value = value;
            OnChanged?.Invoke(value);
        }
    }
}
