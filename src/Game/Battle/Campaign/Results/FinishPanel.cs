using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The screen after a victory: the best hero stands on the pedestal, and the next level is open.</summary>
public sealed class FinishPanel : StageResultPanel
{
    private const float BarHeight = 204; // with the room above it

    private VictoryProgressBar _victoryProgressBar;
    private GameManager _gameManager;

    protected override string SourceId => "GameWin";
    protected override string CurrencySourceId => "Win";

    public static SceneObject Template() => Ui.Panel<FinishPanel>(panel =>
    [
        panel.Victory(
            Ui.Image("icons/rarity/pedestal-legendary").Size(520, 200).CentreAt(540, 1112),
            new(500, 1060, 580), new(166, 1092, 290), new(900, 1092, 290), new(225, 876, 250), new(868, 876, 250)),
        panel.WoodenBoard(
            panel.Places(28,
                Ui.FinishReward(FinishRewardType.Energy, Rarity.Rare),
                Ui.FinishReward(FinishRewardType.SeedToken, Rarity.Uncommon),
                Ui.FinishReward(FinishRewardType.SeedTools, Rarity.Common),
                Ui.FinishReward(FinishRewardType.Pack, Rarity.Epic)).At(top: 78),
            (panel._victoryProgressBar = VictoryProgressBar.Template().Get<VictoryProgressBar>()).At(left: 88, right: 66, bottom: 60)),
        panel.WayOn(continue_),
        panel.Counters(),
    ]);

    public void Construct(GameManager gameManager) => _gameManager = gameManager;

    protected override void BeforeOpen()
    {
        if (!_victoryProgressBar.HasNext)
        {
            Board.At(top: BoardTop + BarHeight).Height(BoardHeight - BarHeight);
            LowerHeroes(BarHeight);
        }

        base.BeforeOpen();
    }

    protected override void OnBoardShown()
    {
        base.OnBoardShown();
        _victoryProgressBar.Show();
    }

    protected override void Leave() => _gameManager.ProceedToNextLevel();
}
