namespace Sproutmere;

/// <summary>Says in a bubble what something is when it is tapped. What stands on a button leaves the tap to it.</summary>
public sealed class NameTag : PointerArea
{
    private SignalBus _signalBus;

    /// <summary>Asked with each tap.</summary>
    public Func<(string Title, string Description)> Words { private get; set; }

    private bool IsOnButton
    {
        get
        {
            for (var area = Above(this); area != null; area = Above(area))
            {
                if (area.ShowsHand)
                    return true;
            }

            return false;

            static PointerArea Above(PointerArea area) => area.Object.Parent?.FindAbove<PointerArea>();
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
