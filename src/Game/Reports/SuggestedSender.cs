namespace Sproutmere;

/// <summary>
/// Tells the reports what is offered: in a list, each time it is scrolled into the middle of the screen; elsewhere, when it shows itself.
/// </summary>
/// <param name="margin">What stands so near to the upper or lower edge of a list isn't noticed yet. A share of the screen.</param>
public abstract class SuggestedSender(float margin) : Component
{
    private readonly Box _middle = new(0, Screen.Height * margin, Screen.Width, Screen.Height * (1 - 2 * margin));
    private bool _isListed;

    protected bool IsVisible { get; set; }
    protected Analytics Analytics { get; private set; }

    public void ConstructReports(Analytics analytics) => Analytics = analytics;

    protected abstract void Send();

    protected override void OnEnabled() => _isListed = Object.FindAbove<ScrollView>() != null;

    protected override void OnUpdate()
    {
        var wasVisible = IsVisible;
        IsVisible = Rect.WorldBox.Overlaps(_isListed ? _middle : Screen.Box);
        if (IsVisible && !wasVisible)
            Send();
    }

    protected override void OnDisabled() => IsVisible &= _isListed;
}

/// <summary>For what is sold for money.</summary>
/// <param name="from">Where in the game.</param>
public sealed class IAPSuggestedSender(InAppPurchaseProductType product, string from) : SuggestedSender(margin: 0.25f)
{
    protected override void Send()
    {
        if (product != InAppPurchaseProductType.None)
            Analytics.IAPSuggested(new($"{product}", from));
    }

    protected override void OnDisabled() => IsVisible = false;
}

/// <summary>For what can be had for an ad.</summary>
public sealed class RewardedAdSuggestedSender() : SuggestedSender(margin: 0.2f)
{
    /// <summary>The placement.</summary>
    public string Ad { get; set; }

    protected override void Send()
    {
        if (Ad != null)
            Analytics.RewardedAdSuggested(Ad);
    }
}
