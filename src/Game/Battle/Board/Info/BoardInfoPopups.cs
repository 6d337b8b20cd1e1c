using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Explains what blocks a slot, and how to remove it.</summary>
public sealed class BlockerInfoPopup : IInfoPopup
{
    public static SceneObject Template() => Template<BlockerInfoPopup>();

    public void Construct() => SignalBus.Subscribe<BlockerInfoSignal>(OnAsked);

    private void OnAsked(BlockerInfoSignal signal)
    {
        var (picture, text) = signal.type switch
        {
            BlockerType.Golden => ("golden", golden_blocker_description),
            BlockerType.GoldMine => ("gold-mine", gold_mine_description),
            BlockerType.Frozen => ("frozen-3", ice_blocker_description),
            BlockerType.Surprise => ("surprise", random_blocker_description),
            BlockerType.Lock => ("lock", padlock_blocker_description),
            _ => ("standard", standard_blocker_description),
        };
        Show(Art.Get($"board/blocker-{picture}"), text);
    }
}

/// <summary>Explains what the earth of a slot does.</summary>
public sealed class SoilInfoPopup : IInfoPopup
{
    public static SceneObject Template() => Template<SoilInfoPopup>();

    public void Construct() => SignalBus.Subscribe<SoilInfoSignal>(OnAsked);

    private void OnAsked(SoilInfoSignal signal)
    {
        var (picture, text) = signal.type switch
        {
            SoilType.Water => ("slot-middle-water-normal", soil_tile_description),
            SoilType.Dry => ("slot-middle-dry-normal", dry_tile_description),
            SoilType.Upgrade => ("soil-upgrade-sign", buff_tile_description),
            _ => (signal.sprinkler.sprinklerType.Picture(), no_pipe_info),
        };
        Show(Art.Get($"board/{picture}"), text);
    }
}

/// <summary>Explains why two plants did not merge. It is small, because the player now looks for one that fits.</summary>
public sealed class MergeInfoPopup : IInfoPopup
{
    public static SceneObject Template() => Template<MergeInfoPopup>(width: 580, pictureSize: 84);

    public void Construct() => SignalBus.Subscribe<MergeInfoSignal>(OnAsked);

    private void OnAsked(MergeInfoSignal signal) =>
        Show(Art.Get("icons/merge"), signal.isSameType ? merge_other_hero_info : merge_other_level_info);
}
