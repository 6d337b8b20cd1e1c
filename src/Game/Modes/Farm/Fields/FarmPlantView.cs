namespace Sproutmere.Farm;

/// <summary>A crop and the soil in which it stands.</summary>
public sealed class FarmPlantView : Component
{
    private const float SpriteScale = 1.2f; // of the pictures at scale 1
    private const float GroundScale = 1.12f;
    private const float GroundPlace = -14;
    private const float Depth = 8; // of the crop in its soil

    private const float GrowDuration = 0.3f;
    private const float LatestSprout = 0.3f; // seconds after the first
    private const float MinVisibleGain = 0.001f; // share by which it grows
    private const float PunchFullGain = 0.15f;
    private const float PunchScaleMin = 0.05f;
    private const float PunchScaleMax = 0.35f;
    private const float HarvestPunchScale = 0.25f;
    private const float HarvestPunchDuration = 0.3f;
    private const float SwayDegrees = 1.6f;
    private const float SwaySeconds = 1.5f;

    private readonly Sprite _sprite = new();
    private readonly Sprite _ground = new() { Picture = Art.Get("board/farm-mound") };
    private readonly Particles _fertilizeBurst = Ui.Effect("fertilized");
    private readonly Particles _harvestBurst = Ui.Effect("harvested");
    private SceneObject _stem; // sways in the wind
    private float _shownScale; // 0 while nothing is shown

    public static FarmPlantView Template() => Ui.View<FarmPlantView>(plant => Ui.Area(
        plant._stem = new SceneObject("Stem").With(plant._sprite.Put()),
        plant._ground.Put(0, GroundPlace, GroundScale),
        plant._fertilizeBurst.Put(),
        plant._harvestBurst.Put()).Size(0));

    /// <param name="stageSprite">Null for an empty field.</param>
    /// <param name="animate">Lets the player see how it has grown since the last time.</param>
    public void UpdateView(Picture stageSprite, float scale, float groundScale, bool animate)
    {
        var isNew = _sprite.Picture != stageSprite;
        var gain = _shownScale == 0 ? 0 : (scale - _shownScale) / _shownScale;
        if (!isNew && MathF.Abs(gain) <= MinVisibleGain)
            return;

        _sprite.Picture = stageSprite;
        _sprite.Transform.KillTweens();
        _ground.Transform.KillTweens(complete: true);
        _ground.Transform.LocalScale = new(GroundScale * groundScale);
        _stem.Transform.LocalPoint = new(0, GroundPlace + Depth * groundScale);
        if (animate && stageSprite != null && _shownScale == 0)
            Sprout(scale);
        else if (animate && !isNew && gain > 0)
            Grow(scale, gain);
        else
            _sprite.Transform.LocalScale = new(SpriteScale * scale);
        _shownScale = stageSprite == null ? 0 : scale;
    }

    public void PlayFertilize() => _fertilizeBurst.Play();

    public void PlayHarvest()
    {
        _harvestBurst.Play();
        _ground.Transform.KillTweens(complete: true);
        _ground.Transform.PunchScale(HarvestPunchScale, HarvestPunchDuration);
    }

    protected override void OnEnabled()
    {
        _stem.Transform.LocalRotation = -SwayDegrees;
        _stem.Transform.RotateTo(SwayDegrees, SwaySeconds).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo)
            .Delay(Loop.Random.Range(0, SwaySeconds)).WhileActive();
    }

    protected override void OnDisabled()
    {
        (_sprite.Picture, _shownScale) = (null, 0);
        Transform.KillTweens();
        Transform.LocalScale = Vector2.One;
    }

    private void Sprout(float scale)
    {
        _sprite.Transform.LocalScale = Vector2.Zero;
        _sprite.Transform.ScaleTo(SpriteScale * scale, GrowDuration).Ease(Ease.OutBack, 3).Delay(Loop.Random.Range(0, LatestSprout));
    }

    private void Grow(float scale, float gain)
    {
        _sprite.Transform.ScaleTo(SpriteScale * scale, GrowDuration).Ease(Ease.OutBack);
        Transform.KillTweens();
        Transform.LocalScale = Vector2.One;
        Transform.PunchScale(float.Lerp(PunchScaleMin, PunchScaleMax, Math.Min(1, gain / PunchFullGain)), GrowDuration);
    }
}
