namespace Sproutmere;

/// <summary>Services that the program adds, without the game knowing where they come from.</summary>
public sealed class AddedServices
{
    public Action<Bindings> Install { get; set; } = _ => { };
}
