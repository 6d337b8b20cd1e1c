namespace TobHelper;

/// <summary>
/// Gives every feature the saved game. Change your own record in place, then ask to save.
/// Read <see cref="Data"/> afresh each time: loading replaces the whole root.
/// </summary>
public abstract class IStorage : IInitializable, IDisposable
{
    public Data Data { get; set; }

    /// <summary>Called once, when the saved game has been read.</summary>
    public Action OnLoaded { get; set; }

    /// <summary>What went wrong with the saved game, until the player has been told.</summary>
    public SaveTrouble Trouble { get; set; }

    /// <summary>One write a second later brings all that has changed by then.</summary>
    public void SaveSoon() => Save(isWait: true);

    public void SaveNow() => Save(isWait: false);

    public abstract void Save(bool isWait);

    public abstract void Load();

    /// <summary>Deletes the saved game and starts a new one.</summary>
    public abstract void Clear();

    public virtual void Initialize() { }

    public virtual void Dispose() => SaveNow();
}
