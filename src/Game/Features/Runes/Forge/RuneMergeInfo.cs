using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>What a merge will change: the main bonus, and perhaps a new one.</summary>
public sealed class RuneMergeInfo : Component
{
    private const float HiddenScale = 0.85f;
    private const float MotionSeconds = 0.25f;

    private Label _baseStat;
    private Label _baseStatAfter;
    private SceneObject _news;
    private Label _unlockedAttribute;
    private bool _isShown; // false as soon as it begins to leave

    public static RuneMergeInfo Template() => Ui.View<RuneMergeInfo>(info => Ui.Column(10, Align.Stretch,
        info._baseStat = Ui.Sentence("", 28),
        Ui.Row(12, Ui.Image("icons/arrow-track-green").Size(34), info._baseStatAfter = Ui.Gain("", 46)),
        info._news = Ui.Column(12, Align.Stretch,
            Ui.Patch(Color.Parse("#E2BD85")).Height(4),
            info._unlockedAttribute = Ui.Sentence("", 28))
            .With(Ui.NewTag().At(left: -78, top: -42).Free())).On("ui/panel", new(26, 20, 22, 28)).Width(362)).Hidden();

    /// <param name="after">Null if there is nothing to merge.</param>
    public void Show(RuneItemModel before, RuneItemModel after)
    {
        if (after != null)
            Write(before, after);
        if (_isShown == (after != null))
            return;

        _isShown = !_isShown;
        Transform.KillTweens();
        if (!_isShown)
        {
            Transform.ScaleTo(0, MotionSeconds).Ease(Ease.InCubic).Unscaled().Then(() => Object.Active = false);
            return;
        }

        Object.Active = true;
        Transform.LocalScale = new(HiddenScale);
        Transform.ScaleTo(1, MotionSeconds).Ease(Ease.OutCubic).Unscaled();
    }

    private void Write(RuneItemModel before, RuneItemModel after)
    {
        var stat = before.BaseStat.type;
        _baseStat.Text = LocalizedStat.Describe(stat, before.BaseStat.value, isColored: false);
        _baseStatAfter.Text = LocalizedStat.FormatBonus(stat, after.BaseStat.value);
        _news.Active = after.GetNewBonus(before) is { };
        if (after.GetNewBonus(before) is { } bonus)
            _unlockedAttribute.Text = LocalizedStat.Describe(bonus.Stat, bonus.Percent);
    }
}
