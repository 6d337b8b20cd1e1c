namespace Sproutmere;

/// <summary>Offers a game without ads from the menu, once the player has seen that there are ads.</summary>
public sealed class NoAdsMainMenuButton : Component
{
    private readonly BaseButton _button = Ui.CreamButton(Ui.Image("icons/no-ads"));
    private NoAdsManager _noAdsManager;

    /// <summary>The parent stays active, to be notified when the button has to disappear.</summary>
    public static SceneObject Template() => Ui.View<NoAdsMainMenuButton>(view => Ui.Area(view._button).Size(99, 106));

    public void Construct(NoAdsManager noAdsManager, SignalBus signalBus)
    {
        _noAdsManager = noAdsManager;
        signalBus.Subscribe<ActivateNoAdsSignal>(_ => Refresh());
        _button.Clicked += OnClicked;
    }

    protected override void OnEnabled() => Refresh();

    private void Refresh() => _button.Object.Active = _noAdsManager.CanShowMainMenuButton();

    private void OnClicked()
    {
        if (!_noAdsManager.HandleMainMenuButtonClick(OnAnswered, null))
            Refresh();
    }

    private void OnAnswered(Result result)
    {
        if (result is { IsFailed: true, IsCancelled: false })
            Toast.Show(result.Message);
        Refresh();
    }
}
