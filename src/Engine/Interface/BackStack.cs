namespace Sproutmere.Engine;

/// <summary>What the way back leads out of, the last thing opened first: Escape closes the popup in front.</summary>
public sealed class BackStack
{
    private readonly List<(Component Owner, Action? Leave)> _places = [];

    /// <summary>Puts something in front. Without a way to leave it, the way back is closed as long as it is there.</summary>
    public void Enter(Component owner, Action? leave)
    {
        Leave(owner);
        _places.Add((owner, leave));
    }

    /// <summary>Puts something behind all that is open or will be: there the way back ends.</summary>
    public void EnterBehind(Component owner, Action leave)
    {
        Leave(owner);
        _places.Insert(0, (owner, leave));
    }

    public void Leave(Component owner) => _places.RemoveAll(place => place.Owner == owner);

    /// <summary>Leaves what is in front.</summary>
    /// <returns>False if nothing was open.</returns>
    public bool GoBack()
    {
        _places.RemoveAll(place => !place.Owner.Exists());
        var place = _places.FindLast(place => place.Owner.IsActive);
        place.Leave?.Invoke();
        return place.Owner != null;
    }
}
