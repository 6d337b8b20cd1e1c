namespace Sproutmere;

/// <summary>A link of a chain: its rewards side by side, and a button at the end.</summary>
public sealed class ChainStepView : StepView
{
    private Image _ground;
    private SceneObject _links;

    public override int StepsBefore
    {
        set
        {
            base.StepsBefore = value;
            _links.Active = value > 0;
            _ground.Picture = _ground.Picture.Of(value switch { 0 => Rarity.Uncommon, 1 => Rarity.Rare, _ => Rarity.Common });
        }
    }

    public static ChainStepView Template() => Ui.View<ChainStepView>(view => Ui.Area(
        (view._ground = Ui.Image("icons/rarity/square-rare")).Fill(),
        view._links = Ui.Area(Ui.Image("ui/chain-link").CentreAt(107, -28), Ui.Image("ui/chain-link").CentreAt(693, -28)),
        view.Rewards.At(left: 18, top: 42),
        view.Button.Size(224, 112).At(right: 26, top: 92),
        view.Obstacle.Width(250).At(right: 13, top: 214)).Size(800, 310));

    protected override Row ShowRewards(Row row)
    {
        foreach (var reward in Step.rewards)
        {
            if (row.Object.Children.Count > 0)
                row.With(Ui.Label("+", 46));
            row.With(Ui.Column(0,
                Ui.Image(RewardManager.GetLargeIcon(reward).Name).Size(112),
                Ui.Label(RewardManager.GetAmountText(reward), 46),
                Ui.Label(GetName(reward), new TextStyle { Size = 26, SmallestSize = 18, Wrap = true }).Size(134, 64)).Width(134));
        }

        return row;
    }

    private static string GetName(RewardData reward) => reward.type == RewardType.CardPack
        ? LocalizationService.Get(LocalizedRarity.GetLocalizedCards(reward.cardPack.placeableType, reward.cardPack.rarity))
        : RewardManager.GetTitle(reward);
}
