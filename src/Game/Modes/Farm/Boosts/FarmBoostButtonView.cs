using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>Uses a boost: green while it is free, blue while it costs an ad, grey while it is of no use.</summary>
public sealed class FarmBoostButtonView : Component
{
    private const float BlockedIconAlpha = 0.5f;

    private readonly RewardedAdCostVisual _cost = Ui.AdCost(52);
    private readonly Label _freeText = Ui.Pill(Ui.Label(free, Ui.Gain("").Style).SetOptions(CaseStyle.UpperCase), 52);
    private readonly Label _waitText = Ui.Label("", 38);
    private readonly Badge _notification = Ui.Badge();
    private Image _icon;
    private Label _name;
    private RewardedAdButton _button;
    private TimeToSee _timeToSee;
    private Func<string> _blockedReason;
    private Action<FarmBoostType, bool> _onUse;
    private bool _isNextUseFree;

    public FarmBoostType Type { get; private set; }

    public static FarmBoostButtonView Template(FarmBoostType type, string icon, LocalizationKey name, string adUnit) =>
        Ui.View<FarmBoostButtonView>(view =>
        {
            view.Type = type;
            view._icon = Ui.Image(icon);
            view._button = Ui.AdButton(adUnit, view._cost, ButtonColor.Green, Ui.Area(
                view._icon.Size(104).At(top: -14), view._cost.Object.At(bottom: 16), view._freeText.At(bottom: 16),
                view._waitText.At(bottom: 20)).Fill());
            return Ui.Area(view._button.Size(238, 160).At(top: 0).With(
                view._notification.At(top: -18, right: -16),
                (view._name = Ui.Label(name, 34)).Width(300).At(top: 166)).Also(view._timeToSee = new TimeToSee())).Size(238, 210);
        });

    /// <param name="blockedReason">Says why it can't be used on the chosen field, or null.</param>
    /// <param name="onUse">Hears the type, and whether the player has paid with an ad.</param>
    public void Bind(Func<string> blockedReason, Action<FarmBoostType, bool> onUse) =>
        (_blockedReason, _onUse) = (blockedReason, onUse);

    public void Refresh(FarmBoostState state, bool isUsable)
    {
        if (_isNextUseFree && !state.IsFree)
            _timeToSee.Begin(); // many tap to hurry the sun and the rain, and would pay for the next
        _isNextUseFree = state.IsFree;
        var isBlocked = !isUsable || !state.HasUsesLeft;
        _button.ButtonColor = state.IsFree ? ButtonColor.Green : ButtonColor.Blue;
        _button.SetMaxUsage(state.rewardedLimit).SetUsedCount(state.rewardedLimit - state.remainingRewarded);
        _button.SetGreyscale(isBlocked);
        _name.IsGrey = false;
        _button.Interactable = !isBlocked;
        _freeText.Object.Active = state.IsFree;
        _cost.Object.Active = !state.IsFree && state.HasUsesLeft;
        _waitText.Object.Active = !state.HasUsesLeft;
        _waitText.Text = RichTextExtension.GetRemainingTimeString((float)state.TimeUntilUse.TotalSeconds);
        _notification.IsOn = !isBlocked && state.IsFree;
        _icon.Alpha = isBlocked ? BlockedIconAlpha : 1;
    }

    protected override void OnCreated() => _button
        .SetPrecondition(() => _blockedReason())
        .SetDirectResolve(() => _isNextUseFree, () => _onUse(Type, false))
        .SetOnResolved(isRewarded =>
        {
            if (isRewarded)
                _onUse(Type, true);
        });
}
