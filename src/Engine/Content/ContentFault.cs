namespace Sproutmere.Engine;

/// <summary>Something designers wrote that the game can't use. Files are named from the folder "content": "data/shop.json".</summary>
public sealed record ContentFault(string File, string Field, string Reason)
{
    public override string ToString() => Field == "" ? $"{File}: {Reason}" : $"{File}, {Field}: {Reason}";
}

/// <summary>Stops a development build whose content has faults.</summary>
public sealed class ContentException(params IReadOnlyCollection<ContentFault> faults) : Exception(string.Join('\n', faults))
{
    public IReadOnlyCollection<ContentFault> Faults => faults;
}
