namespace Sproutmere.Farm;

/// <summary>Leads to the farm pass, and shows the points and how long the pass still goes on.</summary>
public sealed class FarmSeasonPassButton : FarmClockView
{
    private readonly Label _xpText = Ui.Label("", 36);
    private readonly Label _remainingTimeText = Ui.Label("", new TextStyle { Size = 32, Fill = Color.Parse("#FFE9A3") });
    private readonly Badge _notification = Ui.Badge();
    private BaseButton _button;
    private FarmPassManager _pass;

    public static FarmSeasonPassButton Template() => Ui.View<FarmSeasonPassButton>(view =>
        view._button = Ui.SideButton("icons/pass/farm", view._remainingTimeText)
            .With(view._xpText.CentreAt(76, 100), view._notification.At(top: -16, right: -16)));

    public void Construct(FarmPassManager pass) => _pass = pass;

    protected override void OnCreated()
    {
        Object.Active = _pass.IsActive();
        _button.Clicked += () => Scene.Popup<FarmSeasonPassPopup>().Show();
    }

    // The rewards of a pass that has ended come in a window of their own, which must not lie below the farm that is just opening.
    protected override void OnEnabled() => this.After(0, base.OnEnabled).Unscaled().WhileActive();

    protected override void Refresh()
    {
        _remainingTimeText.Text = RichTextExtension.GetRemainingTimeString((float)_pass.RefreshCycleRemainingTime().TotalSeconds);
        _xpText.Text = GameUtilities.ChangeMoneyFormat(_pass.GetCurrentXp());
        _notification.IsOn = _pass.HasUnclaimedRewards();
    }
}
