using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The steps of a pass, the first one on top, with a rail that shows how far the player has come.</summary>
public sealed class BattlePassPopupContentView : Component
{
    private const float ScrollDuration = 0.3f;
    private const float RailSeconds = 0.3f;
    private const float HeadHeight = 63;
    private const float HeadDepth = 35; // of what the heads cover
    private const float Margin = 30;

    private static readonly Color RailColor = Color.Parse("#5E3A4C");
    private static readonly Color ReachedColor = Color.Parse("#6BCB3F");

    private readonly Patch _reachedRail = Ui.Patch(ReachedColor, corner: 8);
    private readonly List<BattlePassContentItem> _items = [];
    private ScrollView _list;
    private SeasonPassManager _pass;
    private float _shownRail;

    /// <param name="onLocked">The player wants something of a track that he has no ticket for.</param>
    public static BattlePassPopupContentView Template(SeasonPassManager pass, Action<PassTrack> onLocked) =>
        Ui.View<BattlePassPopupContentView>(view =>
        {
            view._pass = pass;
            view._items.AddRange(pass.Steps.Select((_, level) => BattlePassContentItem.Template(pass, level, track =>
            {
                if (pass.IsOpen(track))
                    pass.Claim(level, track);
                else
                    onLocked(track);
            })));
            return Ui.Area(
                BattlePassContentItem.Columns([Ground(Rarity.Common), .. pass.Tickets.Select(ticket => Ground(ticket.Color))]),
                (view._list = Ui.Scroll(view.Steps())).Fill(),
                BattlePassContentItem.Columns([Head(free), .. pass.Tickets.Select(Head)]).At(top: -HeadDepth).Height(HeadHeight));
        });

    public void UpdateData()
    {
        foreach (var item in _items)
            item.UpdateView();
        this.KillTweens();
        this.Animate(_shownRail, _pass.GetCurrentLevel() * BattlePassContentItem.Height, RailSeconds, ShowRail).Ease(Ease.Linear).Unscaled();
        _list.Show(_items[_pass.GetPreferredLevel()], ScrollDuration);
    }

    private void ShowRail(float height) => _reachedRail.Height(_shownRail = height);

    private static SceneObject Ground(Rarity color) => Ui.Patch(color.Pale(), corner: 24).Fill().Object;

    private static SceneObject Head(LocalizationKey name) => Ui.Label(name, 36).On("icons/rarity/tag-uncommon", new(30, 0, 30, 5)).Fill().Object;

    private static SceneObject Head(PassTicket ticket) =>
        Ui.Label(ticket.Name, 36).On(Art.Get("icons/rarity/tag-common").Of(ticket.Color).Name, new(78, 0, 30, 5)).Fill()
            .With(Ui.Image(ticket.Icon).Size(66).At(left: 10)).Object;

    private Column Steps()
    {
        const float firstNode = Margin + BattlePassContentItem.Height / 2;
        var steps = Ui.Column(0, Align.Stretch,
            Ui.Patch(RailColor, corner: 16).Width(36).At(left: BattlePassContentItem.RailPlace - 18, top: firstNode, bottom: firstNode).Free(),
            _reachedRail.Width(20).At(left: BattlePassContentItem.RailPlace - 10, top: firstNode).Free());
        steps.Padding = new(0, Margin, 0, Margin);
        return steps.With([.. _items.Select(item => item.Object)]);
    }
}
