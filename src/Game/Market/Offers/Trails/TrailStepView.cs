namespace Sproutmere;

/// <summary>A step beside the path of a trail.</summary>
public sealed class TrailStepView : StepView
{
    private const float CellSize = 96;

    private SceneObject _light;

    public override int StepsBefore
    {
        set
        {
            base.StepsBefore = value;
            _light.Active = value == 0;
        }
    }

    protected override float LaterScale => 0.84f;

    public static TrailStepView Template() => Ui.View<TrailStepView>(view =>
    {
        view._light = Ui.Image("ui/inset-gold").At(8, 8, 8, 14).Free();
        return Ui.Column(10, Align.Stretch, view._light, view.Rewards.Height(104), view.Button.Height(104))
            .On("ui/panel", new(22, 20, 22, 28), cornerScale: 0.7f).Size(420, 264);
    });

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
}
