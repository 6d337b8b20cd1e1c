namespace Sproutmere;

/// <summary>Shows a counter above the front popup if that popup spends or pays what is counted here.</summary>
public sealed class Spotlight(Enum counted) : Component
{
    private Canvas _canvas;

    protected override void OnCreated() => _canvas = Object.Add(new Canvas { Order = CanvasOrder.Counters });

    protected override void OnLateUpdate() => _canvas.Lifted = PopupManager.Instance.IsInSpotlight(counted);
}
