namespace Sproutmere.Engine;

/// <summary>A web address or a file that the player wants to read outside of the game.</summary>
public sealed class OutsidePage(string address)
{
    private readonly TaskCompletionSource<bool> _answer = new();

    public string Address => address;

    /// <summary>Whether something shows it. Never ends without a window.</summary>
    public Task<bool> IsOpened => _answer.Task;

    public void Answer(bool isOpened) => _answer.SetResult(isOpened);
}
