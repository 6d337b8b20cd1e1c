namespace TobHelper;

/// <summary>A scene as the way there sees it: how it is made, and which pictures have to be ready.</summary>
public sealed record SceneEntry(Func<SceneTemplate> Template)
{
    /// <summary>The folders of all pictures that may appear in it.</summary>
    public IReadOnlyList<string> Art { get; init; } = ["ui", "icons"];

    /// <summary>Prepares the pictures of what it builds only once it is open.</summary>
    public Func<Services, Task> Prepare { get; init; } = _ => Task.CompletedTask;
}
