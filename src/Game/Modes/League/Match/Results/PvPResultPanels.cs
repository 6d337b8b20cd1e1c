using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The end of a league match: seed tokens for now, and cups that count in the menu.</summary>
public abstract class PvPResultPanel : ResultPanel
{
    private FinishReward _tokens;
    private FinishReward _cups;
    private GameManager _gameManager;

    protected override ResourceFrom Source => ResourceFrom.PvP;
    protected PvPLeagueData League { get; private set; }

    protected override string BackPicture => $"board/{Stage.World}";
    protected override string FrontPicture => null;

    public void ConstructMatch(GameManager gameManager, PvPLeagueManager leagueManager) =>
        (_gameManager, League) = (gameManager, leagueManager.CurrentLeagueData);

    protected SceneObject Rewards(Rarity cupTile) => WoodenBoard(Ui.Row(90,
        _tokens = Ui.FinishReward(FinishRewardType.SeedToken, Rarity.Uncommon),
        _cups = Ui.FinishReward(FinishRewardType.Crown, cupTile)).At(top: 94)).Height(400).At(top: 1260);

    protected void SetRewards(int tokens, int cups)
    {
        Owe(RewardData.Of(CurrencyType.SeedToken, tokens));
        _tokens.Setup(Ui.IconOf(CurrencyType.SeedToken), $"+{GameUtilities.ChangeMoneyFormat(tokens)}");
        _cups.Setup(League.CrownIcon, cups > 0 ? $"+{cups}" : $"{cups}");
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
            Ui.Image("icons/rarity/pedestal-legendary").Size(520, 200).CentreAt(540, 1112),
            new(500, 1060, 580), new(166, 1092, 290), new(900, 1092, 290), new(255, 880, 250), new(825, 880, 250)),
        panel.Rewards(Rarity.Rare).With(
            Ui.Label(most_valuable_plant, 44).On("icons/rarity/tag-legendary", new(40, 0, 40, 8)).Height(76).At(top: -36)),
        panel.WayOn(continue_),
    ]);

    protected override void BeforeOpen()
    {
        base.BeforeOpen();
        SetRewards(League.seedTokenAtWin, League.cupAtWin);
        AudioManager.Instance?.PlaySound(AudioType.PvPMatchVictory);
    }
}

public sealed class PvPFailPanel : PvPResultPanel
{
    protected override string SourceId => "Fail";

    public static SceneObject Template() => Ui.Panel<PvPFailPanel>(panel =>
    [
        panel.Defeat("board/farm-blue-ruin"),
        panel.Rewards(Rarity.Common),
        panel.WayOn(continue_),
    ]);

    protected override void BeforeOpen()
    {
        base.BeforeOpen();
        SetRewards(League.seedTokenAtLose, League.cupAtLose);
        AudioManager.Instance?.PlaySound(AudioType.PvPMatchLose);
    }
}
