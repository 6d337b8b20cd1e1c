using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Three packs, each beside its churn.</summary>
public sealed class OneOrAllPopup : ThreePacksPopup, IOnDemand
{
    private const float HopHeight = 90;
    private const float HopSeconds = 0.5f;
    private const float OpenTilt = -50; // degrees; the lid then leans on the shoulder of the churn

    private static readonly string[] Metals = ["bronze", "silver", "gold"];

    private readonly List<SceneObject> _lids = [];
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

        var lid = Ui.Image($"icons/offer/churn-lid-{Metals[number]}").Size(210);
        _lids.Add(lid);
        return Ui.Row(20,
                Ui.Area(Ui.Rays(300), Ui.Image($"icons/offer/churn-{Metals[number]}").Size(210), lid).Size(220, 240),
                Ui.Column(14, Align.Stretch, goods.Unstretched(), buyButton.Height(112)).Grow())
            .On("ui/panel", new(22, 22, 26, 30)).Object;
    }

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        foreach (var lid in _lids)
            lid.Transform.LocalRotation = 0;
    }

    protected override Task Celebrate(params int[] packs)
    {
        AudioManager.Instance.PlaySound(AudioType.RewardPopOut);
        return Task.WhenAll(packs.Select(pack => Open((UiRect)_lids[pack].Transform)));
    }

    private static Task Open(UiRect lid)
    {
        lid.RotateTo(OpenTilt, HopSeconds).Ease(Ease.OutBack).Unscaled();
        return lid.JumpAnchoredTo(lid.AnchoredPosition, HopHeight, HopSeconds).Unscaled().Task;
    }
}
