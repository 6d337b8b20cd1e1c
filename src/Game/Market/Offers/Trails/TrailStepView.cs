namespace Sproutmere;

/// <summary>A step beside the path of a trail.</summary>
public sealed class TrailStepView : StepView
{
    private const float CellSize = 114;

    protected override float LaterScale => 0.84f;

    public static TrailStepView Template() => Ui.View<TrailStepView>(view => Ui.Area(
        view.CreateGround(),
        view.Rewards.At(top: 18),
        view.Button.Height(104).At(left: 20, right: 20, bottom: 24)).Size(420, 264));

    protected override Row ShowRewards(Row row)
    {
        foreach (var reward in Step.rewards)
        {
            var cell = Ui.RewardCell(CellSize);
            row.With(cell);
            RewardManager.Show(cell, reward);
        }

        return row;
    }

    protected override Rarity GetColor(int stepsBefore) => stepsBefore == 0 ? Rarity.Legendary : Rarity.Common;
}
