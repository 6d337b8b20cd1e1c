using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The end of a league match: seed tokens, which fly to their counter, and cups that count in the menu.</summary>
public abstract class PvPResultPanel : ResultPanel
{
    private const float CellSize = 226;

    private readonly RewardCell _tokens = Ui.RewardCell(CellSize);
    private readonly RewardCell _cups = Ui.RewardCell(CellSize);
    private PendingReward _earnedToken;
    private GameManager _gameManager;

    protected override ResourceFrom Source => ResourceFrom.PvP;

    protected override string BackPicture => $"board/{Stage.World}";
    protected override string FrontPicture => null;

    public void ConstructMatch(GameManager gameManager) => _gameManager = gameManager;

    /// <summary>Gives the player what the match has brought him.</summary>
    /// <param name="cups">Those he had before.</param>
    public abstract void SetRewards(PvPLeagueData league, int cups);

    protected void Show(PvPLeagueData league, int tokens, int cups)
    {
        var reward = RewardManager.Grow(RewardData.Of(CurrencyType.SeedToken, tokens));
        _earnedToken = Owe(reward);
        _tokens.Show(Ui.IconOf(CurrencyType.SeedToken), $"+{GameUtilities.ChangeMoneyFormat(reward.GetAmount())}", Rarity.Uncommon);
        _cups.Show(league.CrownIcon, cups > 0 ? $"+{cups}" : $"{cups}", cups > 0 ? Rarity.Rare : Rarity.Common);
        if (cups < 0)
            _cups.Amount.Style = _cups.Amount.Style with { Fill = PvPMatchTerms.Loss };
    }

    /// <param name="sign">On the upper edge of the board.</param>
    protected SceneObject Rewards(params ReadOnlySpan<SceneObject> sign) => Ui.Area(
        Ui.CurrencyLabel(CurrencyType.SeedToken, hasShop: false).CentreAt(540, 54),
        WoodenBoard(Ui.Row(90, _tokens, _cups).At(top: 84)).With(sign).Height(422).At(top: 1236));

    protected override void OnBoardShown()
    {
        base.OnBoardShown();
        Collect(_earnedToken, _tokens.Object);
    }

    protected override void Leave() => _gameManager.LoadMainMenu();
}

/// <summary>The most valuable hero stands on the pedestal.</summary>
public sealed class PvPFinishPanel : PvPResultPanel
{
    protected override string SourceId => "Win";

    public static SceneObject Template() => Ui.Panel<PvPFinishPanel>(panel =>
    [
        panel.Victory(
            Ui.Image("icons/rarity/pedestal-legendary").Size(583, 224).CentreAt(540, 1106),
            new(500, 1078, 610), new(166, 1112, 300), new(900, 1112, 300), new(225, 892, 260), new(868, 892, 260)),
        panel.Rewards(Ui.Label(most_valuable_plant, 46).On("icons/rarity/tag-legendary", new(66, 0, 66, 10)).Height(90).At(top: -50)),
        panel.WayOn(continue_),
    ]);

    public override void SetRewards(PvPLeagueData league, int cups) => Show(league, league.seedTokenAtWin, league.cupAtWin);
}

public sealed class PvPFailPanel : PvPResultPanel
{
    protected override string SourceId => "Fail";

    // Rounds won and lost
    protected override string Reached => Stage is PvPMatchController { PlayerLives: var own, OpponentLives: var others }
        ? $"{PvPMatchController.MAX_LIVES - others} : {PvPMatchController.MAX_LIVES - own}"
        : null;

    public static SceneObject Template() => Ui.Panel<PvPFailPanel>(panel =>
    [
        panel.Defeat("board/farm-blue-ruin"),
        panel.Rewards(),
        panel.WayOn(continue_),
    ]);

    public override void SetRewards(PvPLeagueData league, int cups) =>
        Show(league, league.seedTokenAtLose, league.GetCupsAtDefeat(cups));
}
