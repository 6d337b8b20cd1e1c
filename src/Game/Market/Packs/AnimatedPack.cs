namespace Sproutmere;

/// <summary>A seed pack that falls in, waits to be torn open, and releases its cards at the foot of the screen.</summary>
public sealed class AnimatedPack : Component
{
    private const float ClosedScale = 2.05f;
    private const float TornScale = 1.15f;

    private static readonly Vector2 Middle = new(540, Screen.Height - 860);
    private static readonly Vector2 Foot = new(540, Screen.Height - 1500);
    private static readonly Vector2 StripPlace = new(280, Screen.Height - 1500);

    private Image _closed;
    private Image _torn;
    private Image _strip;
    private SceneObject _shadow;
    private SceneObject _pack;
    private Particles _tearing;

    /// <summary>The point on the screen where cards come out.</summary>
    public SceneObject Mouth { get; private set; }

    public static AnimatedPack Template() => Ui.View<AnimatedPack>(pack => Ui.Area(
        pack._shadow = Ui.Patch(Color.Parse("#2A123060"), 290).Size(580).CentreAt(540, 1387),
        pack._pack = Ui.Area(
            pack._torn = Ui.Image("icons/pack/big-common-torn").Hidden(),
            pack._closed = Ui.Image("icons/pack/big-common-closed"),
            pack.Mouth = Ui.Area().Size(0).CentreAt(190, 70)).Size(380, 520).CentreAt(540, 860),
        pack._strip = Ui.Image("icons/pack/big-common-strip").CentreAt(540, 860).Hidden(),
        pack._tearing = Ui.Effect("card-reveal").CentreAt(540, 560)));

    /// <summary>Falls in from above and begins to sway.</summary>
    public Tween ShowPack(Rarity rarity)
    {
        (_closed.Picture, _torn.Picture, _strip.Picture) = (Part("closed"), Part("torn"), Part("strip"));
        (_closed.Object.Active, _torn.Object.Active, _strip.Object.Active) = (true, false, false);

        var place = _pack.Transform;
        Object.KillTweens();
        place.KillTweens();
        (place.Point, place.LocalScale, place.LocalRotation) = (Middle + new Vector2(0, 1500), new(ClosedScale), 3);
        _shadow.Transform.LocalScale = Vector2.Zero;
        _shadow.Active = true;
        _shadow.Transform.ScaleTo(new Vector2(1, 0.14f), 0.4f).Ease(Ease.InQuad).Unscaled();
        return this.Sequence()
            .Append(place.MoveTo(Middle, 0.4f).Ease(Ease.InQuad))
            .Append(place.ScaleTo(new Vector2(1.12f, 0.84f) * ClosedScale, 0.09f).Ease(Ease.OutQuad))
            .Append(place.ScaleTo(ClosedScale, 0.45f).Ease(Ease.OutElastic))
            .Then(() => place.RotateTo(-3, 1.4f).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo).Unscaled())
            .Unscaled();

        Picture Part(string part) => Art.Get($"icons/pack/big-{rarity}-{part}".ToLowerInvariant());
    }

    /// <summary>Trembles, loses its upper edge and sinks to the foot of the screen.</summary>
    public Tween OpenPack()
    {
        var place = _pack.Transform;
        place.KillTweens();
        place.LocalRotation = 0;
        return this.Sequence()
            .Append(place.ShakeRotation(7, 0.35f))
            .Join(place.ScaleTo(ClosedScale * 1.08f, 0.35f).Ease(Ease.InQuad))
            .Append(Tear)
            .Append(place.MoveTo(Foot, 0.45f).Ease(Ease.InOutQuad))
            .Join(place.ScaleTo(TornScale, 0.45f).Ease(Ease.InOutQuad))
            .Unscaled();
    }

    /// <summary>Plays a motion when something comes out.</summary>
    public void SpawnPackContent()
    {
        var place = _pack.Transform;
        place.KillTweens();
        place.LocalScale = new(TornScale);
        place.PunchScale(new Vector2(-0.08f, 0.1f) * TornScale, 0.25f, vibrato: 2).Unscaled();
    }

    public Tween Leave()
    {
        _pack.Transform.KillTweens();
        _strip.Transform.ScaleTo(0, 0.35f).Ease(Ease.InBack).Unscaled();
        return _pack.Transform.ScaleTo(0, 0.35f).Ease(Ease.InBack).Unscaled();
    }

    private void Tear()
    {
        _tearing.Play();
        (_closed.Object.Active, _torn.Object.Active, _strip.Object.Active, _shadow.Active) = (false, true, true, false);
        var strip = _strip.Transform;
        (strip.Point, strip.LocalScale, strip.LocalRotation) = (Middle, new(ClosedScale), 0);
        strip.JumpTo(StripPlace, 450, 0.6f).Unscaled();
        strip.RotateBy(115, 0.6f).Unscaled();
        strip.ScaleTo(TornScale, 0.6f).Unscaled();
    }
}
