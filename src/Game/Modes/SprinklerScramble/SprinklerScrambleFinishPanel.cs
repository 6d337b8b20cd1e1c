using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The screen after a victory: on the pedestal stands the sprinkler that the stage was about.</summary>
public sealed class SprinklerScrambleFinishPanel : SideResultPanel
{
    private const float SprinklerScale = 1.65f;

    private Image _sprinkler;
    private SprinklerScrambleManager _manager;

    protected override string SourceId => "Win";

    public static SceneObject Template() => Ui.Panel<SprinklerScrambleFinishPanel>(panel =>
    [
        panel.Victory(
            Ui.Image("icons/rarity/pedestal-legendary").Size(520, 200).CentreAt(540, 1092)
                .With(panel._sprinkler = Ui.Image("board/sprinkler-basic")),
            new(212, 1066, 310), new(856, 1066, 310)),
        panel.RewardBoard(RewardedAdUnits.SPRINKLER_SCRAMBLE_WIN_2X),
        panel.WayOn(continue_),
    ]);

    public void ConstructSprinkler(SprinklerScrambleManager manager) => _manager = manager;

    protected override void BeforeOpen()
    {
        base.BeforeOpen();
        _sprinkler.Picture = Art.Get($"board/{_manager.CurrentLevel.Sprinkler.Picture()}");
        _sprinkler.Size(SprinklerScale * _sprinkler.Picture.Size.X, SprinklerScale * _sprinkler.Picture.Size.Y).At(bottom: 88);
    }
}

/// <summary>The screen after a defeat. It gives nothing, so nothing hides the heroes.</summary>
public sealed class SprinklerScrambleFailPanel : SideResultPanel
{
    protected override string SourceId => "Fail";

    public static SceneObject Template() => Ui.Panel<SprinklerScrambleFailPanel>(panel =>
    [
        panel.Defeat(),
        panel.RewardBoard(RewardedAdUnits.SPRINKLER_SCRAMBLE_FAIL_2X),
        panel.WayOn(continue_),
    ]);
}
