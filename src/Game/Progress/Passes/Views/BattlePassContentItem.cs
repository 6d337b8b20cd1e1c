namespace Sproutmere;

/// <summary>A step of a pass: its number on the rail, and its rewards in a column for each track.</summary>
public sealed class BattlePassContentItem : Component
{
    public const float Height = 184;
    public const float RailPlace = 50; // from the left edge

    private const float RailWidth = 120;
    private const float ColumnSpacing = 18;
    private const float ColumnMargin = 12;
    private const float RewardSpacing = 14;
    private const float LargestReward = 146;

    private readonly List<TrackRewards> _tracks = [];
    private readonly Image _currentFrame = Ui.Image("ui/frame-current");
    private readonly Image _node = Ui.Image("icons/rarity/hex-common");
    private SeasonPassManager _pass;
    private int _level;

    /// <param name="onChosen">The player wants the rewards of a track.</param>
    public static BattlePassContentItem Template(SeasonPassManager pass, int level, Action<PassTrack> onChosen) =>
        Ui.View<BattlePassContentItem>(item =>
        {
            (item._pass, item._level) = (pass, level);
            return Ui.Area(
                item._currentFrame.At(RailWidth - ColumnMargin, 0, 0, 0),
                item._node.Size(66).CentreAt(RailPlace, Height / 2).With(Ui.Label($"{level + 1}", 36)),
                Columns(pass.Tracks.Select(track => item.AddTrack(track, () => onChosen(track))))).Height(Height);
        });

    /// <summary>Parts beside the rail, one for each track.</summary>
    public static Row Columns(IEnumerable<SceneObject> parts) =>
        Ui.Row(ColumnSpacing, Align.Stretch, [.. parts.Select(part => Ui.Area(part).Width(0).Grow())]).At(RailWidth, 0, 0, 0);

    public void UpdateView()
    {
        _currentFrame.Object.Active = _level == _pass.GetCurrentLevel();
        _node.Picture = _node.Picture.Of(_pass.IsLevelReached(_level) ? Rarity.Uncommon : Rarity.Common);
        foreach (var track in _tracks)
        {
            Show(track, _pass.GetStepTrackRewards(_level, track.Track));
            foreach (var button in track.Buttons)
                button.State = _pass.GetRewardState(_level, track.Track);
        }
    }

    private SceneObject AddTrack(PassTrack track, Action onChosen)
    {
        _tracks.Add(new(track, Ui.Row(RewardSpacing), onChosen));
        return _tracks[^1].Row.Object;
    }

    // Gems take the place of a skin as soon as the player has it, also while the page is open.
    private void Show(TrackRewards place, Rewards rewards)
    {
        if (place.Shown.SequenceEqual(rewards))
            return;

        place.Row.Object.DestroyChildren();
        place.Buttons.Clear();
        place.Shown = rewards;
        var columnWidth = (PassPage.SheetWidth - RailWidth + ColumnSpacing) / _pass.Tracks.Count - ColumnSpacing;
        var room = (columnWidth - 2 * ColumnMargin + RewardSpacing) / rewards.Count - RewardSpacing;
        var isGrandPrize = _pass.Steps[_level].grandPrizes.Contains(place.Track);
        foreach (var reward in rewards)
        {
            var button = isGrandPrize
                ? BattlePassButton.GrandPrizeTemplate(reward, room, place.OnChosen)
                : BattlePassButton.Template(reward, MathF.Min(LargestReward, room), place.OnChosen);
            button.EnableVfx = _pass.EnableItemVfx;
            place.Buttons.Add(button);
            place.Row.With(button);
        }
    }

    private sealed record TrackRewards(PassTrack Track, Row Row, Action OnChosen)
    {
        public List<BattlePassButton> Buttons { get; } = [];
        public Rewards Shown { get; set; } = [];
    }
}
