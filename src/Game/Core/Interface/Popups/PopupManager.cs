namespace TobHelper;

/// <summary>
/// Knows which popups are open, so that nothing else gets in their way. One that has begun to hide is no longer open.
/// </summary>
public sealed class PopupManager : ISingleton<PopupManager>
{
    private readonly List<IPopup> _openPopups = []; // in the order in which they were shown
    private readonly List<IPopup> _visiblePopups = []; // including those that are fading out

    public bool HasOpenPopups => _openPopups.Exists(popup => popup.Exists());

    /// <summary>The open popup that was shown last, or null.</summary>
    public IPopup Front => _openPopups.FindLast(popup => popup.Exists());

    /// <summary>The popup that covers all others, or null. If it is fading out, what it has asked for is still to come.</summary>
    public IPopup Topmost => _visiblePopups.FindLast(popup => popup.Exists());

    public void AddOpenPopup(IPopup popup)
    {
        if (!_openPopups.Contains(popup))
            _openPopups.Add(popup);
        _visiblePopups.Remove(popup);
        _visiblePopups.Add(popup);
    }

    public void RemoveOpenPopup(IPopup popup) => _openPopups.Remove(popup);

    public void CloseAllPopups()
    {
        foreach (var popup in _openPopups.ToArray())
        {
            if (popup.Exists())
                popup.Hide();
        }

        _openPopups.RemoveAll(popup => !popup.Exists());
    }

    /// <summary>Forgets all popups without touching them: their scene is gone.</summary>
    public void Clear()
    {
        _openPopups.Clear();
        _visiblePopups.Clear();
    }

    internal void RemoveVisiblePopup(IPopup popup) => _visiblePopups.Remove(popup);

    internal bool IsInSpotlight(Enum counted) =>
        _visiblePopups.FindLast(popup => popup.Exists() && popup.Spotlights != null)?.Spotlights.Contains(counted) == true;
}
