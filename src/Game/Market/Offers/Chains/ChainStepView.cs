namespace Sproutmere;

/// <summary>A link of a chain: its rewards side by side, and a button at the end.</summary>
public sealed class ChainStepView : StepView
{
    private const float RoomForRewards = 524;
    private const float Gap = 8;

    private SceneObject _links;

    public override int StepsBefore
    {
        set
        {
            base.StepsBefore = value;
            _links.Active = value > 0;
        }
    }

    public static ChainStepView Template() => Ui.View<ChainStepView>(view => Ui.Area(
        view.CreateGround(),
        view._links = Ui.Area(Ui.Image("ui/chain-link").CentreAt(107, -28), Ui.Image("ui/chain-link").CentreAt(693, -28)),
        view.Rewards.At(left: 22, top: 24),
        Ui.Column(4, view.Button.Size(224, 112), view.Obstacle.Size(250, 76)).CentreAt(662, 148)).Size(800, 310));

    public override void Unlock(SceneObject screen)
    {
        foreach (var link in _links.Children.ToArray())
            Drop(link, screen);
        base.Unlock(screen);
    }

    protected override Row ShowRewards(Row row)
    {
        var width = RoomForRewards / Step.rewards.Count - Gap;
        row.Spacing = Gap;
        foreach (var (i, reward) in Step.rewards.Index())
        {
            row.With(Ui.Column(-4,
                    Ui.Image(RewardManager.GetLargeIcon(reward)).Size(128),
                    Ui.Label(RewardManager.GetAmountText(reward), 52),
                    Ui.Label(RewardManager.GetTitle(reward), new TextStyle { Size = 28, SmallestSize = 18, Wrap = true }).Size(width, 66))
                .With(i > 0 ? Ui.Label("+", 60).CentreAt(-Gap / 2, 74).Free().Object : null));
        }

        return row;
    }

    protected override Rarity GetColor(int stepsBefore) => stepsBefore switch { 0 => Rarity.Uncommon, 1 => Rarity.Rare, _ => Rarity.Common };
}
