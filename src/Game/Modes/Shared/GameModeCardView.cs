using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The card of a mode: what it is about, what a battle costs, and the way in once the player's level is high enough.</summary>
public class GameModeCardView : Component
{
    private const float Width = 1020;
    private const float Height = 364;
    private const float FootHeight = 118;

    private static readonly Color Night = Color.Parse("#2A1230");

    private BaseButton _info;
    private PriceButton _battleButton;
    private BaseButton _lockedButton;
    private Label _battleLockedText;
    private SceneObject _shade;
    private Badge _notification;
    private FeatureUnlockManager _features;

    public GameModeData Data { get; private set; }
    protected GameModeManager Manager { get; private set; }

    /// <summary>The left part of the foot, where a mode tells how far the player is.</summary>
    protected SceneObject Progress { get; private set; }

    private IGameModeModule Module => Manager.Get(Data.GameMode);

    public static T Template<T>(GameModeData data) where T : GameModeCardView, new() => Ui.View<T>(card =>
    {
        card.Data = data;
        return Ui.Image("ui/panel").Size(Width, Height).With(
            Ui.Area(
                Ground(data.World, "back"),
                Ground(data.World, "front"),
                Scenery(data.Figures.Take(3).ToArray()),
                Ui.Patch(Night.WithAlpha(0.78f)).Height(FootHeight).At(left: 0, right: 0, bottom: 0),
                card._shade = Ui.Patch(Night.WithAlpha(0.6f)).Fill()).Also(new Clip { Corner = 24 }).At(13, 13, 13, 26),
            Ui.TextRow(18, Ui.Image(data.Icon).Size(108), Ui.Label(data.Title, 48)).At(left: 26, top: 18),
            (card._info = Ui.InfoButton()).At(top: 28, right: 28),
            card.Progress = Ui.Area().Height(FootHeight).At(left: 34, right: 350, bottom: 26),
            (card._battleButton = Ui.PriceButton(battle)).Size(312, 122).At(right: 30, bottom: 32)
                .With(card._notification = Ui.Badge().At(top: -16, right: -14)),
            (card._lockedButton = Ui.Button(
                Ui.Row(14, Ui.Image("icons/lock").Size(64), card._battleLockedText = Ui.Label("", 44)))).Size(312, 110).At(right: 30, bottom: 32)).Object;
    });

    public void Construct(GameModeManager manager, FeatureUnlockManager features) => (Manager, _features) = (manager, features);

    /// <summary>Shows how things stand now.</summary>
    public virtual void UpdateView()
    {
        var isActive = Manager.IsActive(Data.GameMode);
        _battleButton.SetPrice(Art.Get("icons/energy-mode"), $"{Manager.GetEnergyToPlay(Data.GameMode)}");
        _battleLockedText.Text = LocalizationService.Get(place_with_number, Manager.GetLevelToActivate(Data.GameMode), CaseStyle.TitleCase);
        _battleButton.Object.Active = Progress.Active = isActive;
        _lockedButton.Object.Active = _shade.Active = !isActive;
        _lockedButton.IsGrey = true;
        _notification.IsOn = isActive && (Module.HasNotification || Module.IsRecentlyUnlocked);
    }

    /// <summary>Leads to the mode. Those without a page of their own open their menu.</summary>
    protected internal virtual void Open() => Manager.OpenMenu(Data.GameMode);

    protected override void OnCreated()
    {
        _info.Clicked += () => Scene.Find<MiniInfoPopup>().Show(
            LocalizationService.Get(Data.Title), LocalizationService.Get(Data.InfoDescription), _info.ScreenPoint);
        _lockedButton.Clicked += () => Toast.Show(MenuButton.DescribeLock(Manager.GetLevelToActivate(Data.GameMode)));
        _battleButton.ClickSound = AudioType.MainMenuFightButtonClick;
        _battleButton.Clicked += OnBattleClicked;
    }

    private void OnBattleClicked()
    {
        _notification.IsOn = false;
        _features.ClearRecentlyUnlocked(Module.Feature);
        Open();
    }

    // The part of the world where its hills meet the sky
    private static SceneObject Ground(string world, string layer) =>
        Ui.Image($"board/chapter-{world}-{layer}").Size(Width, Width * Screen.Height / Screen.Width).At(bottom: -860);

    // From the right, because the name of the mode stands at the left.
    private static SceneObject Scenery(string[] figures) =>
        Ui.Area([.. figures.Select((figure, index) => Ui.ModeFigure(figure, 136).CentreAt(900 - 120 * (figures.Length - 1 - index), 190))]);
}

partial class Ui
{
    /// <summary>One of those who stand for a mode, with the feet at its place.</summary>
    internal static SceneObject ModeFigure(string figure, float height)
    {
        if (!GameModeData.IsPicture(figure))
            return Area(Figure(figure, height).Also(new Animator { IsUnscaled = true })).Size(0);

        var picture = Image(figure);
        var size = picture.Picture.Size * height / picture.Picture.Size.Y;
        return Area(picture.Size(size.X, size.Y).At(bottom: -0.1f * height)).Size(0);
    }
}
