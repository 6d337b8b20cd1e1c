namespace Sproutmere;

public sealed class FarmTrailPopup : TrailPopup, IOnDemand
{
    private FarmTrailManager _manager;

    protected override TrailManager Trail => _manager;

    protected override string ScreenName => "popup_farm_trail";

    public static SceneObject Template() => Template<FarmTrailPopup>("red", "meadow", "prop-tree", "carrot");

    public void Construct(FarmTrailManager manager) => _manager = manager;
}
