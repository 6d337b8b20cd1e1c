namespace Sproutmere.Farm;

/// <summary>Says how heavy a crop is. What has changed meanwhile is played as soon as the tag is seen.</summary>
public sealed class FarmWeightTagView : Component
{
    private const float FillDuration = 0.35f;
    private const float PunchScale = 0.25f;
    private const float PunchDuration = 0.35f;
    private const float ArrowRise = 40;

    private static readonly Vector2 ArrowPlace = new(356, 50);

    private readonly Image _cropIcon = Ui.Image("icons/crop/peas-ripe");
    private readonly Image _rarityIcon = Ui.Image("icons/farm/weight-common");
    private readonly Image _barFill = Ui.Image("ui/progress-green", FillFrom.Left);
    private readonly Image _arrowUp = Ui.Image("icons/arrow-up");
    private readonly Label _weightText = Ui.Label("", 42);
    private readonly FadeText _gainText = Ui.FadeText(new FadeText { Style = Ui.Gain("", 50).Style, Rise = 40, Duration = 1 });
    private FarmFieldState _state;
    private FarmFieldState _shown;
    private bool _hasPendingChange;

    public static FarmWeightTagView Template() => Ui.View<FarmWeightTagView>(tag => Ui.Row(8,
            tag._cropIcon.Size(76),
            Ui.Column(0, tag._weightText, Ui.Image("ui/progress-track").Size(146, 28).With(tag._barFill.Fill(4))).Width(150),
            tag._rarityIcon.Size(76))
        .On("ui/panel", new(12, 6, 12, 16), cornerScale: 0.45f)
        .With(tag._gainText.CentreAt(168, -32).Free(), tag._arrowUp.Size(64).Free().Hidden())).Hidden();

    /// <param name="animate">Lets the player see what has changed.</param>
    public void UpdateView(FarmFieldState state, Picture cropIcon, bool animate)
    {
        _cropIcon.Picture = cropIcon;
        _state = state;
        var isSameCrop = state.plantId == _shown.plantId && state.weight >= _shown.weight; // none grows lighter
        _hasPendingChange = isSameCrop && (animate || _hasPendingChange);
        if (!_hasPendingChange)
            ShowNow();
        else if (IsActive)
            PlayChange();
    }

    protected override void OnEnabled()
    {
        if (_hasPendingChange)
            PlayChange();
    }

    protected override void OnDisabled()
    {
        this.KillTweens();
        _barFill.KillTweens();
        Transform.KillTweens();
        Transform.LocalScale = Vector2.One;
        _arrowUp.Object.Active = false;
        if (!_hasPendingChange)
            ShowNow();
    }

    private void ShowNow()
    {
        _shown = _state;
        _weightText.Text = Write(_state.weight);
        _rarityIcon.Picture = _rarityIcon.Picture.Of(_state.rarity);
        _barFill.Amount = _state.gradeFill;
    }

    private void PlayChange()
    {
        var before = _shown;
        (_shown, _hasPendingChange) = (_state, false);
        _weightText.Text = Write(_state.weight);
        if (_state.weight - before.weight >= 0.05f)
            _gainText.Play($"+{Write(_state.weight - before.weight)}");
        if (_state.weightGrade > before.weightGrade)
            PlayRarityUp();
        else
            _barFill.FillTo(_state.gradeFill, FillDuration).Ease(Ease.OutQuad);
    }

    private void PlayRarityUp()
    {
        AudioManager.Instance.PlaySound(AudioType.FarmPlantLevelUp);
        this.KillTweens();
        this.Sequence()
            .Append(_barFill.FillTo(1, FillDuration).Ease(Ease.OutQuad))
            .Append(() => (_rarityIcon.Picture, _barFill.Amount) = (_rarityIcon.Picture.Of(_state.rarity), 0))
            .Append(_barFill.FillTo(_state.gradeFill, FillDuration).Ease(Ease.OutQuad))
            .Join(Transform.PunchScale(PunchScale, PunchDuration))
            .Insert(FillDuration, RaiseArrow);
    }

    private void RaiseArrow()
    {
        _arrowUp.CentreAt(ArrowPlace.X, ArrowPlace.Y).Object.Active = true;
        _arrowUp.Alpha = 1;
        _arrowUp.Rect.MoveAnchoredYTo(ArrowRise, 2 * PunchDuration).Relative().Ease(Ease.OutCubic);
        _arrowUp.FadeTo(0, PunchDuration).Delay(PunchDuration);
    }

    private static string Write(float kilograms) => $"{kilograms:0.0} KG";
}
