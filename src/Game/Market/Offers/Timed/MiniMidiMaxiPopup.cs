using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Three packs that grow like steps, with a pumpkin on each.</summary>
public sealed class MiniMidiMaxiPopup : ThreePacksPopup, IOnDemand
{
    private const float Height = 900;
    private const float ColumnWidth = 248;
    private const float RewardHeight = 84;
    private const float LeastStep = 108; // from one pack to the next
    private const float GrowSeconds = 0.45f;
    private const float SecondsBetween = 0.12f;

    private static readonly LocalizationKey[] Names = [mini_pack, midi_pack, maxi_pack];
    private static readonly Rarity[] Colors = [Rarity.Rare, Rarity.Epic, Rarity.Legendary];

    private readonly List<SceneObject> _columns = [];
    private MiniMidiMaxiManager _manager;
    private float _lastHeight;

    protected override ThreePacksManager Packs => _manager;
    protected override string ScreenName => "popup_mini_midi_maxi";

    public static SceneObject Template() => Template<MiniMidiMaxiPopup>(
        mini_midi_maxi_title, "red", Ui.Framed(Ui.Landscape("meadow")).Height(Height));

    public void Construct(MiniMidiMaxiManager manager) => _manager = manager;

    protected override SceneObject Draw(int number, Rewards rewards, BaseButton buyButton)
    {
        var goods = Ui.Column(10, Align.Stretch);
        foreach (var reward in rewards)
            goods.With(Ui.Pill(RewardManager.GetIcon(reward).Name, Ui.Label(RewardManager.GetAmountText(reward)), 62));

        _lastHeight = MathF.Max(210 + rewards.Count * RewardHeight, _lastHeight + LeastStep);
        var column = Ui.Column(14, Align.Stretch, Ui.Label(Names[number], 52).Unstretched(), goods, Ui.Space(), buyButton.Height(92))
            .On(Art.Get("icons/rarity/square-rare").Of(Colors[number]).Name, new(20, 20, 20, 24)).Size(ColumnWidth, _lastHeight)
            .With(Ui.Figure("pumpkin", 130 + number * 34).Also(new Animator { IsUnscaled = true })
                .CentreAt(ColumnWidth / 2 - number * 10, 12).Free()); // its cake needs room
        _columns.Add(column.Object);
        column.Rect.Pivot = new(0.5f, 0); // grows from the ground
        return column.At(left: 14 + number * (ColumnWidth + 14), bottom: 20).Object;
    }

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        foreach (var (i, column) in _columns.Index())
        {
            column.Transform.LocalScale = new(1, 0);
            column.Transform.ScaleTo(1, GrowSeconds).Ease(Ease.OutBack).Delay(SecondsBetween * (i + 1)).Unscaled();
        }
    }
}
