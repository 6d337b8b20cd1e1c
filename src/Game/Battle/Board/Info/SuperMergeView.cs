using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Celebrates a plant that has reached the highest level: its hero flies in on a banner, with streaks of light behind.</summary>
public sealed class SuperMergeView : IPopup
{
    /// <summary>How long the banner is there.</summary>
    public const float Seconds = ShowSeconds + VisibleSeconds + HideSeconds;

    private const float ShowSeconds = 0.5f;
    private const float VisibleSeconds = 2;
    private const float HideSeconds = 0.3f;
    private const float SecondsBetweenSounds = 0.5f;

    // From the middle of the screen
    private static readonly Vector2 StartPoint = new(-900, -460);
    private static readonly Vector2 HidePoint = new(900, 460);

    private SceneObject _root;
    private HeroCard _card;
    private Particles _streaks;
    private SoldierManager _soldierManager;
    private Tween _banner;

    protected override AudioType ShowSound => AudioType.Undefined; // each merge has its sound, also while the last banner is still there

    public static SceneObject Template() => Ui.Overlay<SuperMergeView>(view =>
    [
        view._streaks = Ui.Effect("streaks").CentreAt(140, 1240),
        view._root = Ui.Area(
            Ui.Rays(900, Color.Parse("#FFF7C0")).CentreAt(450, 250),
            Ui.Scaled(1.3f, view._card = Ui.HeroCard()).CentreAt(450, 220),
            Ui.Ribbon(Ui.Label(super_merge, 76), width: 900).CentreAt(450, 470)).Size(900, 560),
    ]);

    public void Construct(SignalBus signalBus, SoldierManager soldierManager)
    {
        _soldierManager = soldierManager;
        signalBus.Subscribe<SuperMergeSignal>(OnSuperMerge);
        signalBus.Subscribe<GameStateSignal>(_ =>
        {
            if (Shown)
                Hide();
        });
    }

    protected override void OnInit()
    {
        Object.Get<Group>().BlocksPointer = false;
        _card.ShowOnlyHero();
    }

    protected override void OnHide()
    {
        _banner?.Kill();
        _streaks.Clear();
    }

    private void OnSuperMerge(SuperMergeSignal signal)
    {
        var hero = _soldierManager.GetInfo(signal.SoldierType);
        _card.Rarity = hero.rarity;
        _card.Name = LocalizationService.Get(hero.title);
        _card.SetHero(_soldierManager.GetVariantInfo(signal.SoldierType));
        Show();
        PopupManager.Instance.RemoveOpenPopup(this); // the player goes on below it
        Loop.Back.Leave(this);
        AudioManager.Instance.PlaySound(AudioType.SuperMergeOpen);
        _streaks.Play();
        _banner?.Kill();
        var root = (UiRect)_root.Transform;
        root.AnchoredPosition = StartPoint;
        root.LocalScale = Vector2.Zero;
        _banner = this.Sequence()
            .Append(root.MoveAnchoredTo(Vector2.Zero, ShowSeconds).Ease(Ease.OutBack))
            .Join(root.ScaleTo(1, ShowSeconds).Ease(Ease.OutBack))
            .Insert(SecondsBetweenSounds, () => AudioManager.Instance.PlaySound(AudioType.SuperMergeClose))
            .Wait(VisibleSeconds)
            .Append(root.MoveAnchoredTo(HidePoint, HideSeconds).Ease(Ease.InBack))
            .Join(root.ScaleTo(0, HideSeconds).Ease(Ease.InBack))
            .Then(Hide);
    }
}
