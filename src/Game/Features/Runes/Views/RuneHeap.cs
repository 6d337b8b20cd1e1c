namespace Sproutmere;

partial class Ui
{
    /// <summary>
    /// Runes side by side in the middle of the screen, the great ones in a light. Many are shown smaller, and more than fit can be scrolled.
    /// </summary>
    public static ScrollView RuneHeap(IReadOnlyList<RuneItemView> runes)
    {
        const int MostLarge = 16;
        const float Height = 1260;
        const float Margin = 70; // for the light around a rune

        var columns = runes.Count <= MostLarge ? 4 : 6;
        var scale = 4f / columns;
        var grid = Grid(columns, 0);
        grid.CellSize = new Vector2(254, 270) * scale;
        foreach (var rune in runes)
        {
            var isGreat = RarityPriority.GetPriority(rune.Model.Grade.rarity) > RarityPriority.GetPriority(Rarity.Rare);
            var light = Image("ui/rune-glow").Size(400 * scale);
            light.Alpha = isGreat ? 0.6f : 0;
            grid.With(Area(light, Scaled(scale, rune)));
        }

        var rows = (runes.Count + columns - 1) / columns;
        grid.Padding = new(0, MathF.Max(Margin, (Height - rows * grid.CellSize.Value.Y) / 2), 0, Margin);
        return Scroll(grid).Height(Height).At(left: 12, top: 330, right: 12);
    }
}
