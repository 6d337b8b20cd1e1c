namespace PelicoGames.PelicoNest;

/// <summary>Into which groups the publisher has put this player. Reports and ads carry them along.</summary>
public sealed class SegmentationIdentifiers
{
    public event Action? IdentifiersChanged;

    /// <summary>Empty until the publisher gives one.</summary>
    public string PlayerSegmentsId
    {
        get;
        set => Change(ref field, value);
    } = "";

    /// <summary>The trial that the player takes part in.</summary>
    public string ZorvexId
    {
        get;
        set => Change(ref field, value);
    } = "";

    private void Change(ref string id, string value)
    {
        if (id == value)
            return;

        id = value;
        IdentifiersChanged?.Invoke();
    }
}
