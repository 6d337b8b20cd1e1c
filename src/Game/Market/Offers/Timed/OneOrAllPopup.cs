using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Three packs, each beside its churn.</summary>
public sealed class OneOrAllPopup : ThreePacksPopup, IOnDemand
{
    private static readonly string[] Churns = ["icons/offer/churn-bronze", "icons/offer/churn-silver", "icons/offer/churn-gold"];

    private OneOrAllManager _manager;

    protected override ThreePacksManager Packs => _manager;
    protected override string ScreenName => "popup_one_or_all";

    public static SceneObject Template() => Template<OneOrAllPopup>(one_or_all_title, "blue", Ui.Column(24, Align.Stretch).Object);

    public void Construct(OneOrAllManager manager) => _manager = manager;

    protected override SceneObject Draw(int number, Rewards rewards, BaseButton buyButton)
    {
        var goods = Ui.Row(14);
        foreach (var reward in rewards)
        {
            var cell = Ui.RewardCell(148);
            goods.With(cell);
            RewardManager.Show(cell, reward);
        }

        return Ui.Row(20,
                Ui.Area(Ui.Rays(300), Ui.Image(Churns[number]).Size(210)).Size(220, 240),
                Ui.Column(14, Align.Stretch, goods.Unstretched(), buyButton.Height(88)).Grow())
            .On("ui/panel", new(22, 22, 26, 30)).Object;
    }
}
