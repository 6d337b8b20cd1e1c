using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The look and the sounds of a plant.</summary>
partial class PlaceablePlant
{
    private const float PopSeconds = 0.25f;
    private const double BarSeconds = 1; // after the last drop

    private const float BadgeWidth = 120;

    // At the shoulder: lower, it would lie on the crown of the plant in front.
    private static readonly Vector2 BadgePlace = new(92, 52);
    private const float BarGap = 28; // above the head, in units of the figures

    private VFXManager _effects;
    private FloatingTextController _floatingText;
    private PlantFigure _figure;
    private Sprite _badge;
    private Label _levelText;
    private Sprite _lockBadge;
    private BarFill _waterBar;
    private Particles _mergeHint;
    private Particles _mergeHighlight;
    private PlantWaterWarn _waterWarn;
    private bool _isGrey;
    private bool _isRising;
    private double _lastDrink = double.MinValue;

    // In units of the figures
    public static PlaceablePlant Template()
    {
        var plant = new PlaceablePlant { HealthTarget = new() { Kind = TargetKind.Plant, HealthFill = Ui.Bar("green", 36).Width(150) } };
        return new SceneObject("Plant")
            .With(
                plant._mergeHighlight = new Particles("merge-highlight").Put(),
                plant._figure = PlantFigure.Template(),
                new Canvas { InWorld = true, Order = 1, Lifted = true }.Put().With( // in front of everyone, so that no crowd hides it
                    plant._badge = new Sprite().Put(BadgePlace.X, BadgePlace.Y), plant._levelText = Ui.Label("", 50).Put(BadgePlace.X, BadgePlace.Y),
                    plant._lockBadge = new Sprite().Put(-6, -36).Hidden(), plant._waterBar = Ui.Bar("blue", 34).Width(140).Hidden().Put(-6, -36)),
                plant.HealthTarget.HealthFill,
                plant._mergeHint = new Particles("merge-hint").Put(),
                plant._waterWarn = PlantWaterWarn.Template())
            .Also(new Canvas { InWorld = true })
            .Also(plant.HealthTarget)
            .Add(plant);
    }

    public void Construct(VFXManager effects, FloatingTextController floatingText)
    {
        _effects = effects;
        _floatingText = floatingText;
    }

    /// <summary>
    /// How far a point of the world is from the middle of the figure: 0 wherever it is painted, 1 a little beside it,
    /// and -1 on its badge, which lies in front of all figures.
    /// </summary>
    public float DistanceTo(Vector2 point)
    {
        var (half, way) = (new Vector2(90, (_figure.Top + 40) / 2), _figure.Transform.FromWorld(point));
        var distance = ((way - new Vector2(0, half.Y - 40)) / half).Length();
        if (!IsShown || distance > 2) // nothing of it reaches out further
            return distance;

        return _badge.IsActive && _badge.IsSeenAt(point) ? -1 : _figure.IsSeenAt(point) ? 0 : distance;
    }

    /// <summary>Shows that no pipe reaches the plant.</summary>
    public void WaterWarn() => _waterWarn.Object.Active = true;

    public void StopWaterWarn() => _waterWarn.HideView();

    /// <summary>Shows that this plant can merge with what the player has in hand.</summary>
    public void SetMergeHighlight(bool isLit)
    {
        if (isLit)
            _mergeHighlight.Play();
        else
            _mergeHighlight.Stop();
    }

    /// <summary>Shows an idle player that this plant can be merged.</summary>
    public void HighlightForMerge() => _mergeHint.Play();

    public void StopHighlightMerge() => _mergeHint.Clear();

    public void SetGreyscale(bool isGrey)
    {
        _isGrey = isGrey;
        ShowGrey();
    }

    /// <summary>Shows that the merge in hand would raise this plant, whether it can merge itself or not.</summary>
    public void SetRising(bool isRising)
    {
        _isRising = isRising;
        ShowGrey();
    }

    public void SetSelectionOutline(bool isOutlined) => _figure.IsOutlined = isOutlined;

    private void ShowGrey()
    {
        _figure.IsGrey = _isGrey && !_isRising;
        _badge.Look = new Look { Grey = _figure.IsGrey ? 1 : 0 };
    }

    private void ShowWater(bool isDrinking)
    {
        if (isDrinking)
            _lastDrink = Loop.Time.Seconds;

        var isShown = Loop.Time.Seconds - _lastDrink < BarSeconds;
        _figure.Mood = isShown ? PlantMood.Awake : PlantMood.Asleep;
        _waterBar.Object.Active = isShown;
        if (isShown)
            _waterBar.SetFill(Water / FillAmount, animate: false);
    }

    private void HideWater()
    {
        _lastDrink = double.MinValue;
        _waterBar.Object.Active = false;
        if (!HealthTarget.IsDead)
            _figure.Mood = PlantMood.Asleep;
    }

    private void ShowFigure()
    {
        _figure.Show(Settings, IsPvPEnemy());
        HealthTarget.HealthFill.Put(0, _figure.Top * _figure.Transform.LocalScale.Y + BarGap);
        _waterWarn.Transform.LocalPoint = new(0, _figure.Top - 25);
    }

    // Everyone sees which plant has merged more often.
    private static float SizeOf(int mergeLevel) => 0.94f + 0.03f * Math.Min(mergeLevel, 8);

    private void UpdateBadge()
    {
        var isWaiting = _diamondSoldier != null;
        _lockBadge.Object.Active = !HealthTarget.IsDead && (!_canSpawn || isWaiting);
        _lockBadge.Picture = _canSpawn
            ? MergeBadgeRepository.GetLockedBadge(Settings.mergeLevel)
            : MergeBadgeRepository.GetEndlessLock(Settings.mergeLevel);

        _badge.Picture = MergeBadgeRepository.GetBadge(Settings.mergeLevel);
        _badge.Object.Active = !HealthTarget.IsDead && _badge.Picture != null;
        _levelText.Object.Active = _badge.Object.Active;
        _levelText.Number = Settings.mergeLevel;
        foreach (var badge in (Sprite[])[_badge, _lockBadge])
            badge.Transform.LocalScale = new(MergeBadgeRepository.GetWidth(Settings.mergeLevel, BadgeWidth) / (badge.Picture?.Size.X ?? 1));
    }

    private void PlayPlaced()
    {
        Transform.KillTweens();
        Transform.LocalScale = new(0.01f);
        Transform.ScaleTo(1, PopSeconds).Ease(Ease.OutBack);
        SetSelectionOutline(false);
    }

    private void PlaySpawned()
    {
        AudioManager.Instance.PlaySound(AudioType.Spawn);
        _effects.PlayParticle("spawn", Transform.Point);
        _figure.Transform.KillTweens(complete: true);
        _figure.Transform.PunchScale(new Vector2(-0.15f, 0.25f), 0.4f);
    }

    private void OnDamaged(float damage)
    {
        _effects.PlayParticle("plant-hit", Transform.Point);
        if (IsPvPEnemy())
            _floatingText.ShowEnemyDamageText(HealthTarget.GetBarfillPosition(), damage);
        else
            _floatingText.ShowDefaultDamageText(HealthTarget.GetBarfillPosition(), damage);
        _figure.Transform.KillTweens(complete: true);
        _figure.Transform.PunchRotation(8, 0.3f);
    }

    private void PlayDied()
    {
        _figure.Mood = PlantMood.Withered;
        UpdateBadge();
        _effects.PlayParticle("death", Transform.Point);
        var isFirst = Slot.SlotsManager.Plants.Count(plant => plant.HealthTarget.IsDead) == 1; // it speaks for all that follow
        if (isFirst && !IsPvPEnemy())
            _floatingText.ShowWord(HealthTarget.GetBarfillPosition(), plant_back_after_fight);
    }

    private void PlayRevived()
    {
        _figure.Mood = PlantMood.Asleep;
        _effects.PlayParticle("planted", Transform.Point);
    }
}
