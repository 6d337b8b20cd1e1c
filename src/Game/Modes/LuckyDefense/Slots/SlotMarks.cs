namespace Sproutmere.LuckyDefense;

/// <summary>Marks on the field: the slot in hand, the one it would swap with, the reach of its heroes, and the dark around chosen ones.</summary>
public sealed class SlotMarks : Component, ISceneService
{
    private const float DotDistance = 44 * BoardShape.Scale;
    private const int MostDots = 30;
    private const float RangeOfPicture = 1.92f * TowerGround.Stride;

    private readonly Sprite _selected = Mark("slot-selected", TowerLayers.Marks);
    private readonly Sprite _target = Mark("slot-target", TowerLayers.Marks);
    private readonly Sprite _range = Mark("range", TowerLayers.Chosen);
    private readonly Sprite[] _dots = [.. Enumerable.Range(0, MostDots).Select(_ => Mark("line-dot", TowerLayers.Chosen))];
    private SceneObject _dark;
    private Slot _chosen;

    public static SceneObject Template()
    {
        var marks = new SlotMarks();
        (marks._range.Order, marks._range.Look) = (-1, new() { Alpha = 0.6f }); // below the heroes
        marks._dark = Ui.Patch(Color.Parse("#2A1230").WithAlpha(0.55f)).Size(Screen.Width, Screen.Height);
        marks._dark.Transform.LocalScale = new(BoardShape.Scale);
        var darkness = new SceneObject("Dark").Also(new Canvas { InWorld = true, Layer = TowerLayers.Dark }).With(marks._dark);
        marks._dark = darkness.Hidden();
        return new SceneObject("Marks").Also(marks).With([marks._selected, marks._target, marks._range, marks._dark, .. marks._dots]);
    }

    /// <param name="target">Null as long as there is none.</param>
    public void ShowDrag(Slot source, Slot target)
    {
        Show(_selected, source);
        Show(_target, target == source ? null : target);
        ShowRange(source, at: target ?? source);
        var way = (target ?? source).Transform.Point - source.Transform.Point;
        var count = (int)(way.Length() / DotDistance);
        for (var i = 0; i < _dots.Length; i++)
        {
            _dots[i].Object.Active = i < count;
            _dots[i].Transform.Point = source.Transform.Point + way * (i + 0.5f) / Math.Max(1, count);
        }
    }

    public void HideDrag()
    {
        foreach (var mark in _dots.Append(_target))
            mark.Object.Active = false;
        if (_chosen == null)
            _selected.Object.Active = _range.Object.Active = false;
    }

    /// <summary>Darkens the field except for the heroes of a slot; null takes it back.</summary>
    public void Choose(Slot slot)
    {
        foreach (var hero in _chosen?.Heroes ?? [])
            hero.SetLayer(0);
        _chosen = slot;
        foreach (var hero in slot?.Heroes ?? [])
            hero.SetLayer(TowerLayers.Chosen);
        _dark.Active = slot != null;
        (_selected.Layer, _selected.Order) = slot != null ? (TowerLayers.Chosen, -2) : (TowerLayers.Marks, 0);
        Show(_selected, slot);
        if (slot == null)
            _range.Object.Active = false;
        else
            ShowRange(slot, slot);
    }

    private static Sprite Mark(string picture, int layer) =>
        new Sprite { Picture = Art.Get($"tower/{picture}"), Layer = layer }.Put(scale: BoardShape.Scale).Hidden();

    private static void Show(Sprite mark, Slot slot)
    {
        mark.Object.Active = slot != null;
        if (slot != null)
            mark.Transform.Point = slot.Transform.Point;
    }

    private void ShowRange(Slot slot, Slot at)
    {
        Show(_range, at);
        _range.Transform.LocalScale = new(slot.FirstHero.Range / RangeOfPicture * BoardShape.Scale);
    }
}
