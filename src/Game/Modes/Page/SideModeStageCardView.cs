using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A stage in the list of its mode, with its rewards and what can be done with it now.</summary>
public sealed class SideModeStageCardView : Component
{
    private const float CellSize = 126;
    private const float CellSpacing = 22;
    private const float RewardsWidth = 630;

    private SceneObject _frame;
    private Label _levelText;
    private SceneObject _firstWin;
    private Row _rewardsParent;
    private PriceButton _battleButton;
    private PriceButton _blitzButton;
    private Badge _notification;
    private SceneObject _lockedGroup;
    private SceneObject _completedGroup;
    private Label _blitzChanceText;
    private RemainingTimeLabel _blitzRemainingTime;

    public GameModeStage Stage { get; private set; }

    public static SideModeStageCardView Template() => Ui.View<SideModeStageCardView>(card => Ui.Area(
        card._frame = Ui.Image("ui/frame-current").At(-19, -19, -19, -17),
        Ui.Image("ui/panel").Fill(),
        (card._rewardsParent = Ui.Row(CellSpacing)).At(left: 34, bottom: 34),
        (card._battleButton = Ui.PriceButton(new PriceButton { HearsFirstClick = true }, battle, ButtonColor.Gold)).Size(302, 134).At(right: 32, bottom: 40),
        (card._blitzButton = Ui.PriceButton(blitz)).Size(302, 134).At(right: 32, bottom: 40)
            .With(card._notification = Ui.Badge().At(top: -16, right: -16)),
        (card._blitzChanceText = Ui.Gain("", 36)).Size(302, 44).At(right: 32, top: 20),
        (card._blitzRemainingTime = Ui.Countdown(48)).Free().At(right: 82, top: 20),
        card._completedGroup = Ui.Image("icons/check").Size(112).At(right: 130),
        card._lockedGroup = Ui.Area(
            Ui.Patch(Color.Parse("#3A1D3A").WithAlpha(0.66f), corner: 34).At(5, 5, 5, 5),
            Ui.Image("icons/lock").Size(112).At(right: 130)),
        Ui.TextRow(26, card._levelText = Ui.Words("", 46), card._firstWin = Ui.Tag(first_win_reward)).At(left: 34, top: 20)).Size(1020, 254));

    /// <param name="canPay">Whether the player has the energy.</param>
    /// <param name="onClicked">Called for each press of one of the buttons.</param>
    public void Setup(
        GameModeStage stage, int energyCost, bool canPay, ModeBlitzTracker blitz, RewardManager rewardManager, Action<GameModeStage> onClicked)
    {
        Stage = stage;
        var (isOpen, chance) = (!stage.IsLocked && !stage.IsCompleted, stage.CanBlitz ? blitz.Chance : 0);
        _levelText.Text = LocalizationService.Get(stage_with_number, stage.Index + 1, CaseStyle.TitleCase);
        _frame.Active = _firstWin.Active = _battleButton.Object.Active = isOpen;
        _lockedGroup.Active = stage.IsLocked;
        if (stage.IsLocked)
            _levelText.Style = TextStyle.Label with { Size = _levelText.Style.Size };
        _completedGroup.Active = stage is { IsCompleted: true, CanBlitz: false };
        ShowRewards(rewardManager);

        _blitzButton.Object.Active = stage.CanBlitz;
        _blitzButton.IsGrey = chance == 0;
        _blitzChanceText.Object.Active = chance > 0;
        _notification.IsOn = chance > 0 && canPay;
        _blitzChanceText.Text = LocalizationService.Get(blitz_chance, chance);
        _blitzRemainingTime.Object.Active = stage.CanBlitz && chance == 0;
        _blitzRemainingTime.SetRemainingTimeFetcher(() => blitz.RemainingResetTime);

        foreach (var button in (PriceButton[])[_battleButton, _blitzButton])
        {
            button.SetPrice(Art.Get("icons/energy-mode"), $"{energyCost}");
            button.Clicked += () => onClicked(stage);
        }
    }

    // They shrink where there are many.
    private void ShowRewards(RewardManager rewardManager)
    {
        var count = Stage.PreviewRewards.Count;
        foreach (var reward in Stage.PreviewRewards)
        {
            var cell = Ui.RewardCell(MathF.Min(CellSize, (RewardsWidth + CellSpacing) / count - CellSpacing));
            _rewardsParent.With(cell);
            rewardManager.Show(cell, reward);
            cell.State = Stage is { IsCompleted: true, CanBlitz: false } ? RewardState.Claimed : RewardState.ToCome;
        }
    }
}

partial class Ui
{
    /// <summary>A word on a red tag.</summary>
    internal static SceneObject Tag(LocalizationKey word)
    {
        var text = Label(word, 26);
        return text.On("icons/ui/new-tag", new(26, 4, 46, 12)).Height(56).Object;
    }
}
