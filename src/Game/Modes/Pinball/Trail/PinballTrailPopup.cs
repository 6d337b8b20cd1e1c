namespace Sproutmere;

public sealed class PinballTrailPopup : TrailPopup, IOnDemand
{
    private PinballTrailManager _manager;

    protected override TrailManager Trail => _manager;

    protected override string ScreenName => "popup_pinball_trail";

    public static SceneObject Template() => Template<PinballTrailPopup>("blue", "orchard", "prop-apple-tree", "chicken");

    public void Construct(PinballTrailManager manager) => _manager = manager;
}
