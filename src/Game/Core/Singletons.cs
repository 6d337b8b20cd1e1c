namespace TobHelper;

/// <summary>
/// A service that the whole game reaches without being given it. Each running game has its own instance, made on first use;
/// once that is disposed, the next use makes a new one.
/// </summary>
public abstract class ISingleton<T> : IDisposable where T : ISingleton<T>, new()
{
    private bool _isInit;

    public static T Instance
    {
        get
        {
            var instance = GameLoop.Current.Shared<T>();
            if (!instance._isInit)
            {
                instance._isInit = true;
                instance.OnInit();
            }

            return instance;
        }
    }

    public void Dispose()
    {
        GameLoop.Current.DropShared<T>();
        OnDispose();
    }

    protected virtual void OnInit() { }

    protected virtual void OnDispose() { }
}
