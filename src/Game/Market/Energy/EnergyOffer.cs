namespace Sproutmere;

/// <summary>One way to refill energy, with a daily limit. When it is used up, it shows the time until the next day.</summary>
public sealed class EnergyOffer : Component
{
    private const float UsedUpAlpha = 0.5f;

    internal Label GainText;
    internal Label LeftText;
    internal RemainingTimeLabel UntilMidnight;
    internal BaseButton Button;

    /// <param name="left">How often it can still be used today.</param>
    public void Show(string gain, int left)
    {
        var isAvailable = left > 0;
        GainText.Text = gain;
        GainText.Alpha = isAvailable ? 1 : UsedUpAlpha;
        LeftText.Text = LocalizationService.Get(LocalizationKey.left_today_parameter, left);
        LeftText.Object.Active = Button.Interactable = isAvailable;
        UntilMidnight.Object.Active = Button.IsGrey = !isAvailable;
    }

    protected override void OnCreated() => UntilMidnight.SetRemainingTimeFetcher(DateTimeUtilities.GetRemainingTimeToEndOfDay);
}

partial class Ui
{
    /// <param name="icon">The energy it gives.</param>
    public static EnergyOffer EnergyOffer(string icon, BaseButton button) => View<EnergyOffer>(offer =>
        OfferCard(icon, offer.Button = button,
            offer.GainText = Label("", 80),
            offer.LeftText = Sentence("", 34),
            Row(0, offer.UntilMidnight = Countdown())));
}
