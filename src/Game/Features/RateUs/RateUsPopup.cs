using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Five stars, over which heroes look at the player. Any answer ends with thanks.</summary>
public sealed class RateUsPopup : IPopup, IOnDemand
{
    private const float DuckDepth = 360;
    private const float HopSeconds = 0.35f;
    private const float SecondsBetweenHops = 0.06f;

    private static readonly (string Character, float Height, float Place)[] Friends =
        [("corn", 320, 110), ("carrot", 410, 330), ("tomato", 320, 575), ("garlic", 300, 800)];

    private readonly SceneObject[] _friends =
        [.. Friends.Select(friend => Ui.Figure(friend.Character, friend.Height).Also(new Animator { IsUnscaled = true }).Object)];
    private RateUsStarsAnimator _starsSelector;
    private Analytics _analytics;
    private RateUsManager _manager;
    private int _rating; // 0 while there is no answer

    public static SceneObject Template() => Ui.Overlay<RateUsPopup>(popup =>
    {
        var frame = Ui.Frame(
            Ui.Title(rate_us_title),
            Ui.Sentence(rate_us_info, 38),
            popup._starsSelector = RateUsStarsAnimator.Template()).Solid();
        frame.With(popup.CloseButton = Ui.CloseButton().At(top: -20, right: -22).Free());
        var friends = popup._friends.Zip(Friends, (figure, friend) => Ui.Area(figure).Size(0).CentreAt(friend.Place, 50));
        var window = Ui.Area(Ui.Area([.. friends]), frame.At(left: 0, top: 0)).Size(940, 520).CentreAt(540, 912);
        popup.Window = (UiRect)window.Transform;
        return [Ui.Backdrop(), window];
    });

    public void Construct(Analytics analytics, RateUsManager manager) => (_analytics, _manager) = (analytics, manager);

    protected override void OnInit() => _starsSelector.Selected += rating => Rate(rating).Forget();

    protected override void OnBeforeShow()
    {
        _rating = 0;
        _starsSelector.ResetSelection();
        CloseButton.Interactable = true;
        _analytics.MenuOpened("rate_us");
        foreach (var (i, friend) in _friends.Index())
        {
            friend.Transform.LocalPoint = new(0, -DuckDepth);
            friend.Transform.MoveLocalYTo(0, HopSeconds).Ease(Ease.OutBack).Delay(0.2f + i * SecondsBetweenHops).Unscaled();
        }
    }

    protected override void OnHide()
    {
        _analytics.MenuClosed("rate_us", new() { ["rating"] = _rating });
        if (_rating == 0)
            return;

        _manager.OnRatingSelected(_rating);
        Scene.Popup<RateUsFeedbackPopup>().Show();
    }

    private async Task Rate(int rating)
    {
        _rating = rating;
        CloseButton.Interactable = false;
        await _starsSelector.PlaySelectionWave();
        foreach (var friend in _friends)
            friend.Transform.MoveLocalYTo(-DuckDepth, FadeDurationHide).Unscaled();
        Hide();
    }
}
