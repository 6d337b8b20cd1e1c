namespace Sproutmere;

/// <summary>Says in a bubble what something is when it is tapped. What is a button too, or stands on one, leaves the tap to it.</summary>
public sealed class NameTag : PointerArea
{
    private SignalBus _signalBus;

    /// <summary>Asked with each tap.</summary>
    public Func<(string Title, string Description)> Words { private get; set; }

    public override bool ShowsHand => base.ShowsHand && !IsOnButton;

    private bool IsOnButton
    {
        get
        {
            for (var place = Object; place != null; place = place.Parent)
            {
                if (place.Get<PointerArea>() is { } area && area != this && area.ShowsHand)
                    return true;
            }

            return false;
        }
    }

    public void Construct(SignalBus signalBus) => _signalBus = signalBus;

    protected override void OnCreated() => Clicked += () =>
    {
        var (title, description) = Words();
        _signalBus.Fire(new ShowMiniInfoPopupSignal(title, description, Object.ScreenPoint));
    };

    protected override bool Covers(Vector2 worldPoint) => base.Covers(worldPoint) && !IsOnButton;
}
