using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A mission in the list: how far the player is, what it is worth, and a button to claim that.</summary>
public sealed class MissionsItemElementView : Component
{
    public const float Height = 157;

    private const float ClaimedAlpha = 0.55f;

    private readonly Group _content = Ui.Group();
    private readonly Label _textMission = Ui.Words("", 30);
    private readonly Label _textProgress = Ui.Label("", 28);
    private readonly UIBreathEffect _pulse = new() { Amount = 0.05f, Enabled = false };
    private readonly Image _checkMark = Ui.Image("icons/check");
    private BaseButton _buttonClaim;
    private BarFill _progress;
    private ListRow _row;
    private MissionList _list;
    private float? _firstPlace;

    public MissionSave Mission { get; private set; }

    /// <param name="sign">Stands at the beginning.</param>
    /// <param name="worth">Stands behind the progress; null for nothing.</param>
    public static MissionsItemElementView Template(MissionList list, MissionSave mission, SceneObject sign, SceneObject worth) =>
        Ui.View<MissionsItemElementView>(row =>
        {
            (row._list, row.Mission) = (list, mission);
            row._buttonClaim = Ui.Button(Ui.Label(claim, 36));
            row._buttonClaim.ClickSound = AudioType.CoinCollect;
            row._buttonClaim.Clicked += () => list.Claim(mission);
            row._row = Ui.ListRow(Height,
                sign,
                Ui.Column(6, Align.Stretch,
                    row._textMission.Height(70),
                    Ui.TextRow(12, (row._progress = Ui.Bar("gold", 40, row._textProgress)).Grow(), worth)).Grow(),
                Ui.Area(row._buttonClaim.Also(row._pulse).Size(170, 100), row._checkMark.Size(88)).Size(170, 120));
            return Ui.Area(row._content.With(row._row.Fill())).At(left: 0, top: 0, right: 0).Height(Height);
        });

    public void UpdateView()
    {
        _textMission.Text = _list.Describe(Mission);
        var shown = Math.Clamp(Mission.progress, 0, Mission.goal);
        _textProgress.Text = $"{shown}/{Mission.goal}";
        _progress.SetFillSprite(Art.Get(Mission.IsCompleted ? "ui/progress-green" : "ui/progress-gold"));
        _progress.SetFill((float)shown / Mission.goal, animate: false);
        _content.Alpha = Mission.isClaimed ? ClaimedAlpha : 1;
        _row.Color = Mission.IsClaimable ? "green" : null;
        _buttonClaim.Object.Active = !Mission.isClaimed;
        _buttonClaim.Interactable = _pulse.Enabled = Mission.IsClaimable;
        _buttonClaim.IsGrey = !Mission.IsClaimable;
        _checkMark.Object.Active = Mission.isClaimed;
        if (Mission.isClaimed)
            Object.MoveToBack(); // it slides down behind the others
    }

    /// <summary>Slides to another place in the list. The first one it takes at once.</summary>
    /// <param name="distance">From the top.</param>
    public void MoveTo(float distance, float seconds)
    {
        var isNew = _firstPlace == null;
        _firstPlace ??= Rect.AnchoredPosition.Y;
        Rect.MoveAnchoredYTo(_firstPlace.Value - distance, isNew ? 0 : seconds).Ease(Ease.InOutQuad).Unscaled();
    }
}
