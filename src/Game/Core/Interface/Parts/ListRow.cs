namespace Sproutmere;

/// <summary>A line of a list on a white card, with a colour for its state.</summary>
public sealed class ListRow : Component
{
    internal Image Ground;

    /// <summary>Green for what is ready or reached, gold for what comes next, null for the rest.</summary>
    public string Color
    {
        set
        {
            Ground.Object.Active = value != null;
            if (value != null)
                Ground.Picture = Art.Get($"ui/inset-{value}");
        }
    }
}

partial class Ui
{
    /// <summary>A line of a list, with its parts side by side.</summary>
    public static ListRow ListRow(float height, params ReadOnlySpan<SceneObject> parts)
    {
        var row = new ListRow { Ground = Image("ui/inset-green").At(8, 8, 8, 14).Free().Hidden() };
        return TextRow(16, row.Ground).With(parts)
            .On("ui/panel", new(24, 8, 24, 14), cornerScale: 0.7f).Height(height).Object.Add(row);
    }
}
