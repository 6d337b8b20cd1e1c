namespace Sproutmere;

/// <summary>The podium, and below it the list, in which the player's line slides to its new place when he has climbed or fallen.</summary>
public sealed class PvPLeaderboardContentView : Component
{
    private const int MaxVisibleEntries = 50;
    private const float Spacing = 14;
    private const float RankMoveSeconds = 1.5f;

    private readonly List<PvPLeaderboardPlayerItem> _items = [];
    private PvPLeaderboardPodium _podium;
    private ScrollView _scrollRect;
    private Column _content;
    private PvPLeaderboardPlayerItem _playerItem;

    private PvPManager _manager;
    private PvPLeaderboardManager _season;
    private PvPOpponentProfileRepository _opponents;

    public static PvPLeaderboardContentView Template() => Ui.View<PvPLeaderboardContentView>(view => Ui.Area(
        (view._podium = PvPLeaderboardPodium.Template()).At(left: 0, right: 0, top: 0),
        Ui.Image("ui/panel-inset").At(-26, 442, -26, -10),
        (view._scrollRect = Ui.Scroll(view._content = Ui.Column(Spacing, Align.Stretch))).At(-26, 442, -26, 0),
        view._playerItem = PvPLeaderboardPlayerItem.Template()));

    public void Construct(PvPManager manager, PvPLeaderboardManager season, PvPOpponentProfileRepository opponents) =>
        (_manager, _season, _opponents) = (manager, season, opponents);

    /// <summary>Shows who stands where now.</summary>
    public void LoadLeaderboardProfiles()
    {
        var league = _manager.LeagueManager.CurrentLeagueData;
        var player = new PvPLeaderboardEntry(_manager.PlayerName, _manager.PlayerAvatar, _season.CupAmount, isPlayer: true);
        var entries = _season.PlayerProfiles
            .Select(profile => new PvPLeaderboardEntry(
                _opponents.GetUsernameByIndex(profile.nameIndex), _opponents.GetAvatarByIndex(profile.avatarIndex), profile.cupAmount))
            .Prepend(player) // above those with as many cups
            .OrderByDescending(entry => entry.cupAmount).ToList();
        var (rank, lastRank) = (_season.PlayerRank, _season.PreviousPlayerRank);
        _season.SyncPreviousRank();

        _podium.SetData(entries, league);
        foreach (var (index, item) in _items.Index())
            item.SetData(index + 1, entries[index], league);

        var isInTop = rank <= _items.Count;
        _playerItem.SetData(isInTop ? rank : GuessRank(entries[_items.Count - 1].cupAmount), player, league);
        _playerItem.At(left: 0, right: 0, bottom: 12).Object.Active = !isInTop;
        _content.Padding = new(26, 16, 26, isInTop ? 16 : 140);
        if (isInTop)
            ShowPlayer(rank - 1, lastRank <= _items.Count ? lastRank - 1 : rank - 1);
        else
            _scrollRect.Show(_items[0].Object);
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < MaxVisibleEntries; i++)
        {
            _items.Add(PvPLeaderboardPlayerItem.Template());
            _content.With(_items[^1]);
        }
    }

    /// <summary>
    /// Far below, the real place would hardly ever change. So the player is told one that rises from the start of the season on with
    /// every cup.
    /// </summary>
    private int GuessRank(int lastShownCups)
    {
        var start = _season.SeasonStartOrder;
        if (start <= 0)
            return _season.PlayerRank;

        var share = lastShownCups > 0 ? Math.Clamp((float)_season.CupAmount / lastShownCups, 0, 1) : 0;
        return Math.Clamp((int)MathF.Round(float.Lerp(start, _items.Count, share)), _items.Count, Math.Max(_items.Count, start));
    }

    // The lines that he passes make room for him.
    private void ShowPlayer(int place, int lastPlace)
    {
        const float Step = PvPLeaderboardPlayerItem.Height + Spacing;
        foreach (var item in _items)
        {
            item.Rect.KillTweens();
            item.Rect.AnchoredPosition = Vector2.Zero;
        }

        _scrollRect.Show(_items[place].Object);
        if (place == lastPlace)
            return;

        var direction = Math.Sign(lastPlace - place);
        for (var other = place; other != lastPlace; other += direction)
            Slide(other + direction, direction);
        Slide(place, place - lastPlace).OnUpdate(Follow).Then(() => _playerItem.Object.Active = false);
        _playerItem.Object.Active = true;
        _playerItem.Transform.PunchScale(0.08f, RankMoveSeconds).Unscaled();
        Follow();

        // His line lies over those that he passes, so another one is drawn above it.
        void Follow()
        {
            _scrollRect.Show(_items[place].Object);
            _playerItem.Transform.Point = _items[place].Transform.Point;
        }

        ValueTween Slide(int index, int steps)
        {
            var rect = _items[index].Rect;
            rect.AnchoredPosition = new(0, steps * Step);
            return rect.MoveAnchoredYTo(0, RankMoveSeconds).Ease(Ease.InOutQuad).Unscaled();
        }
    }
}
