namespace Sproutmere;

/// <summary>All heroes walk past, in the skins that the player has chosen for them.</summary>
internal sealed class MovementSceneController : TabContentUI
{
    private const int Columns = 5;
    private const float FigureHeight = 170;
    private const float RowHeight = 330;
    private const float Speed = 130; // units a second

    private readonly List<Rig> _soldiers = [];
    private SceneObject _field;
    private SoldierRepository _soldierRepository;
    private HeroSkinsManager _skins;

    public override TabContentType TabContentType => TabContentType.Undefined;

    private static float WayLength => MathF.Ceiling(GameTables.OfTheGame.Soldiers.Infos.Count / (float)Columns) * RowHeight;

    public static MovementSceneController Template() => Ui.View<MovementSceneController>(page => Ui.Area(
        Ui.Image("board/field").Fill(),
        page._field = Ui.Area(),
        Exhibit.Heading("The walk")));

    public void Construct(SoldierRepository soldierRepository, HeroSkinsManager skins) => (_soldierRepository, _skins) = (soldierRepository, skins);

    protected override void OnCreated()
    {
        foreach (var (index, info) in _soldierRepository.Infos.Index())
        {
            var hero = Ui.Figure(_skins.GetInfo(info.type).path, FigureHeight)
                .CentreAt(120 + index % Columns * 210, 300 + index / Columns * RowHeight).Also(new Animator { IsMoving = true });
            _field.With(hero);
            _soldiers.Add(hero);
        }
    }

    protected override void OnUpdate() => MoveCharacters();

    /// <summary>Whoever has left at the upper edge comes again from below.</summary>
    private void MoveCharacters()
    {
        foreach (var soldier in _soldiers)
        {
            var place = soldier.Rect.AnchoredPosition + new Vector2(0, Speed * Loop.Time.Delta);
            soldier.Rect.AnchoredPosition = place.Y > FigureHeight ? place - new Vector2(0, WayLength) : place;
        }
    }
}
