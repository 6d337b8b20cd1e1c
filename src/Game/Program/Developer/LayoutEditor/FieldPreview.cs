/*
 * Builds a level's field with the battle's own generator, points the camera at it and finds the
 * slot under a point of the screen. Each Show removes what the previous one built, so FindSlot
 * answers for the layout shown last.
 */
using LevelEditor;

namespace Sproutmere;

/// <summary>Shows a field as battles build it.</summary>
internal sealed class FieldPreview : Component, ISceneService
{
    private const float FullHealth = 1000;

    private SceneObject[] _shown = [];
    private SlotsManager[] _boards = [];
    private LevelProcedural _builder;
    private CameraManager _camera;

    public void Construct(LevelProcedural builder, CameraManager camera) => (_builder, _camera) = (builder, camera);

    public void Show(LevelLayout layout)
    {
        foreach (var thing in _shown)
            thing.Destroy();

        // Remembers what is in the scene before the build; whatever is there afterwards and not in
        // this set belongs to the field and is destroyed by the next Show.
        var others = Scene.Objects.ToHashSet();
        _builder.GenerateLevel(layout, barn => barn.SetHealth(FullHealth));
        _shown = [.. Scene.Objects.Where(thing => !others.Contains(thing))];
        // The place in this array serves as the farm number in FindSlot.
        _boards = [.. _shown.Select(thing => thing.Get<SlotsManager>()).Where(board => board != null)];
        if (_boards is not [var first, ..])
            return;

        var view = _camera.Settings.Get(WaveState.Constructing, _boards.Length, first.GetMaxRing(), first.Transform.Point.Y);
        _camera.OpenCamera(view.Value);
    }

    /// <summary>The slot at a point of the screen. The middle of a board counts as its first slot.</summary>
    public SlotPlace? FindSlot(Vector2 screenPoint)
    {
        var point = Loop.Display.ToWorld(screenPoint);
        foreach (var (farm, board) in _boards.Index())
        {
            var way = BoardShape.Flat(point - board.Transform.Point);
            if (way.Length() < BoardShape.Reach(0))
                return new(farm, RingType.Inner, 0);
            // A ring that this board lacks is no hit, and the search goes on with the next board.
            if (BoardShape.SlotAt(way) is var (ring, sector) && board.GetHasRing((int)ring))
                return new(farm, ring, sector);
        }

        return null;
    }
}
