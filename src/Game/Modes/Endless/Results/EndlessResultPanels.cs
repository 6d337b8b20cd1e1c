using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The screen after a victory: two heroes of the match, and between them its sprinkler.</summary>
public sealed class EndlessFinishPanel : SideResultPanel
{
    private const float SprinklerScale = 1.65f;
    private const float Ground = 1078;
    private const float SprinklerGround = 1110;
    private const float Middle = 552;
    private const float Right = 812;

    private Image _sprinkler;
    private EndlessDeck _deck;

    protected override string SourceId => "Win";

    public static SceneObject Template() => Ui.Panel<EndlessFinishPanel>(panel =>
    [
        panel.Victory(behind: Ui.Area(), new(300, Ground, 390), new(Right, Ground, 380)),
        panel._sprinkler = Ui.Image("board/sprinkler-basic"), // in front, because some heroes hold large things
        panel.RewardBoard(RewardedAdUnits.SEED_SHOWDOWN_WIN_2X),
        panel.WayOn(continue_),
    ]);

    public void ConstructEndless(EndlessDeck deck) => _deck = deck;

    protected override void BeforeOpen()
    {
        base.BeforeOpen();
        var sprinkler = _deck.Cards.FirstOrDefault(card => card.type == PlaceableType.Sprinkler);
        _sprinkler.Object.Active = sprinkler != null;
        if (sprinkler == null)
            return;

        _sprinkler.Picture = Art.Get($"board/{sprinkler.path}");
        var size = SprinklerScale * _sprinkler.Picture.Size;
        _sprinkler.Size(size.X, size.Y).CentreAt(Stage.Heroes.Count > 1 ? Middle : Right, SprinklerGround - size.Y / 2);
    }
}

/// <summary>The screen after a defeat, which gives a little comfort.</summary>
public sealed class EndlessFailPanel : SideResultPanel
{
    protected override string SourceId => "Fail";

    protected override string Reached => Stage is EndlessMatchController { Settings.timeToSurvive: var goal, RemainingTime: var rest }
        ? LocalizationService.Get(held_out_time, EndlessTimeCounter.Format((int)(goal - rest)), EndlessTimeCounter.Format((int)goal))
        : null;

    public static SceneObject Template() => Ui.Panel<EndlessFailPanel>(panel =>
    [
        panel.Defeat(),
        panel.RewardBoard(RewardedAdUnits.SEED_SHOWDOWN_FAIL_2X),
        panel.WayOn(continue_),
    ]);
}
