namespace Sproutmere;

/// <summary>A hero of the deck on its pedestal, or a lock on an empty one.</summary>
public sealed class MainMenuSoldierSlotView : Component
{
    private const float FigureHeight = 130;

    private static readonly Color BuffColor = Color.Parse("#FF731ACC");
    private static readonly Color DebuffColor = Color.Parse("#8C26D9CC");

    private int _index;
    private Image _pedestal;
    private SceneObject _place;
    private SceneObject _lock;
    private Rig _figure;
    private DeckManager _deckManager;
    private SoldierManager _soldierManager;

    /// <param name="index">The place in the deck.</param>
    public static MainMenuSoldierSlotView Template(int index) => Ui.View<MainMenuSoldierSlotView>(slot =>
    {
        slot._index = index;
        return Ui.Area(
            (slot._pedestal = Ui.Image("icons/rarity/pedestal-common")).Width(170).At(bottom: 0),
            slot._place = Ui.Area().Size(0).At(bottom: 44),
            slot._lock = Ui.LockSign().At(bottom: 40)).Size(190, 180);
    });

    public void Construct(DeckManager deckManager, SoldierManager soldierManager) =>
        (_deckManager, _soldierManager) = (deckManager, soldierManager);

    /// <summary>Lets the hero light up: warm when it has become stronger, violet when it has become weaker.</summary>
    public void PlayBuffFx(bool isBuff)
    {
        if (!_figure.Exists())
            return;

        this.KillTweens(complete: true);
        this.Sequence()
            .Append(_figure.FlashTo(isBuff ? BuffColor : DebuffColor, 0.15f))
            .Join(_place.Transform.PunchScale(0.15f, 0.35f))
            .Wait(0.7f)
            .Append(_figure.FlashTo(Color.Clear, 0.35f))
            .Unscaled().WhileActive();
    }

    protected override void OnEnabled()
    {
        var slot = _index < _deckManager.GetSlotCount(DeckType.Soldier) ? _deckManager.GetSlotAtIndex(DeckType.Soldier, _index) : null;
        var hero = slot?.IsEmpty() == false ? (SoldierType)slot.type : SoldierType.Undefined;
        _pedestal.Picture = _pedestal.Picture.Of(_soldierManager.GetInfo(hero).rarity);
        _pedestal.Grey = hero == SoldierType.Undefined ? 1 : 0;
        _lock.Active = hero == SoldierType.Undefined;
        _place.DestroyChildren();
        _figure = null;
        if (hero == SoldierType.Undefined)
            return;

        _figure = Ui.Figure(_soldierManager.GetVariantInfo(hero).path, FigureHeight).Also(new Animator { IsUnscaled = true });
        _place.Add(_figure.Object);
    }
}
