using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Counts the won levels up to the next new thing on the field, and announces it. A part of the victory screen.</summary>
public sealed class VictoryProgressBar : Component
{
    private const float FillSeconds = 0.35f;

    private readonly VictoryBarSettings _settings = VictoryBarSettings.Read();
    private Image _mainFill;
    private Image _whiteFill;
    private Label _textPercentage;
    private Image _targetImage;
    private SceneObject _rays;
    private Particles _unlockParticle;
    private ChapterManager _chapterManager;
    private VictoryProgressBarData _next;
    private int _base;

    /// <summary>Whether there is something left to announce.</summary>
    public bool HasNext => FindNext() != null;

    public static SceneObject Template() => Ui.View<VictoryProgressBar>(bar => Ui.Area(
        Ui.Words(next_discovery, 34).At(left: 0, right: 166, top: 10),
        Ui.Image("ui/progress-track").Height(54).At(left: 0, right: 166, bottom: 14).With(
            (bar._whiteFill = Ui.Image("ui/progress-white", FillFrom.Left, 0)).Fill(7),
            (bar._mainFill = Ui.Image("ui/progress-gold", FillFrom.Left, 0)).Fill(7),
            (bar._textPercentage = Ui.Label("", 32)).At(left: 20, right: 20)),
        Ui.Area(
            bar._rays = Ui.Rays(300),
            bar._targetImage = Ui.Image("board/blocker-golden").Size(160),
            bar._unlockParticle = Ui.Effect("sparkle")).Size(160).At(right: 0, bottom: 0)).Size(776, 160));

    public void Construct(ChapterManager chapterManager) => _chapterManager = chapterManager;

    /// <summary>Adds the level that was just won.</summary>
    public void Show()
    {
        if (_next == null)
            return;

        var (won, needed) = (_chapterManager.EndlessLevelIndex + 1 - _base, _next.targetLevel - _base);
        var ratio = (float)won / needed;
        this.Sequence()
            .Append(_whiteFill.FillTo(ratio, FillSeconds))
            .Append(() => _textPercentage.Text = $"{won}/{needed}")
            .Append(_mainFill.FillTo(ratio, FillSeconds))
            .Unscaled().Then(() =>
            {
                if (won >= needed)
                    Announce();
            });
    }

    // The campaign only advances when the player continues, so this shows the progress before the win.
    protected override void OnEnabled()
    {
        var completed = _chapterManager.EndlessLevelIndex;
        _next = FindNext();
        Object.Active = _next != null;
        if (_next == null)
            return;

        _base = _settings.datas.LastOrDefault(data => data.targetLevel <= completed)?.targetLevel ?? _settings.firstShowLevel;
        _targetImage.Picture = Art.Get(_next.image);
        _textPercentage.Text = $"{completed - _base}/{_next.targetLevel - _base}";
        _mainFill.Amount = _whiteFill.Amount = (float)(completed - _base) / (_next.targetLevel - _base);
        _rays.Active = false;
    }

    private VictoryProgressBarData FindNext() => _chapterManager.EndlessLevelIndex < _settings.firstShowLevel
        ? null
        : _settings.datas.FirstOrDefault(data => data.targetLevel > _chapterManager.EndlessLevelIndex);

    private void Announce()
    {
        _rays.Active = true;
        _targetImage.Transform.DOBreath().Unscaled();
        _unlockParticle.Play();
        AudioManager.Instance.PlaySound(AudioType.RewardPopOut);
        _textPercentage.Text = LocalizationService.Get(unlock_blocker_with_parameter, LocalizationService.Get(_next.title));
    }
}
