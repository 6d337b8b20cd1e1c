namespace Sproutmere;

/// <summary>The look of a fighter: its figure, its health bar and its reaction to hits.</summary>
public sealed class SoldierFigure : Component
{
    private const float FlashSeconds = 0.16f;
    private const float RestSeconds = 0.3f; // between two flashes, so that a boss doesn't flicker
    private const float BarGap = 28; // above the head, in units of the figure
    private const float ShadowRadius = 78; // as painted
    private const float UsualHeight = 270; // in units of the figure; effects on fighters were made for it
    private const float LeastWidth = 0.8f; // while it turns, so that nobody shrinks to a sliver
    private const float FlashStrength = 0.5f; // its outline stays visible on snow
    private const float AimSeconds = 0.2f; // until the weapon points at the target
    private const int DiamondRank = 10;
    private const float LyingSeconds = 0.9f;
    private const float FadeSeconds = 0.6f;
    private const float LongestCalm = 0.5f; // seconds before a fighter starts to cheer

    private readonly SceneObject _body = new("Body"); // at the scale of the figures, never mirrored
    private readonly SceneObject _model = new("Model");
    private float _side = 1;
    private float _turnsPerSecond;
    private float _flash = -RestSeconds; // seconds left; below 0 until the next one is allowed

    public SoldierFigure(SoldierSettings settings, string figure)
    {
        Rig = _model.Add(new Rig { Character = Cast.Get(figure), Rank = settings.rank, IsDiamond = settings.rank >= DiamondRank });
        Animator = _model.Add<Animator>();
        _body.Transform.LocalScale = new(BattleField.FigureScale);
        _body.Add(_model);

        var isBoss = settings is EnemySettings enemy && enemy.IsBoss();
        HealthBar = Ui.Bar(settings is EnemySettings ? "red" : "green", isBoss ? 60 : 36).Width(isBoss ? 440 : 150);
        HealthBar.Rect.LocalPoint = new(0, Rig.Top.Y / BattleField.FigureScale + BarGap);
        if (isBoss)
        {
            HealthBar.With(Ui.Image("icons/boss").Size(110).At(left: -70))
                .Also(new Canvas { InWorld = true, Lifted = true, Layer = FloatingText.Layer + 1 }); // the numbers would bury it
        }
        _body.Add(HealthBar.Object);
    }

    public Rig Rig { get; }
    public Animator Animator { get; }
    public BarFill HealthBar { get; }

    /// <summary>1 if it faces right, -1 if left. Changes at the start of a turn.</summary>
    public float Side { get; private set; } = 1;

    /// <summary>Half the width of its shadow, in world units.</summary>
    public float Radius => ShadowRadius * Rig.PlaceOf("shadow").M11;

    /// <summary>Where it points its weapon. Null if it doesn't aim.</summary>
    public Vector2? Aim { get; set; }

    /// <summary>The scale of effects on it: 1 for most, more for tall fighters.</summary>
    public float Size => MathF.Max(1, Rig.Character.Height / UsualHeight);

    /// <summary>Draws it smaller or larger than its body is.</summary>
    public void SetSize(float size) => _body.Transform.LocalScale = new(BattleField.FigureScale * size);

    public void Turn(float side, float seconds)
    {
        Side = side;
        if (seconds > 0)
            _turnsPerSecond = 2 / seconds;
        else
            ShowSide(side);
    }

    /// <summary>Flashes, unless it has just done so, and flinches without interrupting its attack.</summary>
    public void Flinch()
    {
        if (_flash <= -RestSeconds)
            _flash = FlashSeconds;
        Animator.React("hurt");
    }

    /// <summary>Shows the trail of its weapon after a melee attack.</summary>
    public void ShowStroke(BattleField field)
    {
        if (!Rig.Character.IsArmed)
            return;

        var stroke = field.Play("stroke", Rig.PlaceOf("handFront").Translation);
        stroke.IsMirrored = Side < 0;
        stroke.Transform.LocalScale = new(Size);
    }

    /// <summary>Plays a cheer, after a random delay.</summary>
    public void Cheer() => this.After(Loop.Random.Range(0, LongestCalm), () => Animator.Play("cheer"));

    /// <summary>Lets it lie for a moment, however fast the battle goes on around it.</summary>
    public ValueTween FadeAway() =>
        this.Animate(1, 0, FadeSeconds, alpha => Rig.Look = Rig.Look with { Alpha = alpha }).Delay(LyingSeconds).Unscaled();

    /// <summary>Adds an effect that moves with it, at its feet and in its size.</summary>
    public Particles AddParticles(string effect)
    {
        var particles = new Particles(effect) { HidesWhenOver = true };
        var thing = new SceneObject(effect) { Active = false };
        thing.Transform.LocalScale = new(Size);
        thing.Add(particles);
        _body.Add(thing);
        return particles;
    }

    /// <summary>Adds a bar in the place of the health bar, for times when that one isn't shown.</summary>
    public BarFill AddBar(string color)
    {
        var bar = Ui.Bar(color, 36).Width(150);
        bar.Rect.LocalPoint = HealthBar.Rect.LocalPoint;
        bar.Object.Active = false;
        _body.Add(bar.Object);
        return bar;
    }

    /// <summary>Prepares it for its next life.</summary>
    public void ResetState()
    {
        this.KillTweens();
        Turn(1, 0);
        Rig.Look = Rig.Look with { Alpha = 1 };
        ShowFlash(-RestSeconds);
        Rig.ResetParts();
        (Aim, Rig.AimShare, Rig.Height) = (null, 0, 0);
        Animator.Speed = 1;
        Animator.Idle = "idle";
        Animator.Play("idle");
    }

    internal void JoinTo(SceneObject soldier) => soldier.Add(_body);

    protected override void OnUpdate()
    {
        Rig.Aim = Aim ?? Rig.Aim;
        Rig.AimShare = Math.Clamp(Rig.AimShare + (Aim == null ? -1 : 1) * Loop.Time.Delta / AimSeconds, 0, 1);
        if (_side != Side)
            ShowSide(_side + Math.Clamp(Side - _side, -_turnsPerSecond * Loop.Time.Delta, _turnsPerSecond * Loop.Time.Delta));
        if (_flash > -RestSeconds)
            ShowFlash(_flash - Loop.Time.Delta);
    }

    private void ShowSide(float side)
    {
        _side = side;
        _model.Transform.LocalScale = new(MathF.CopySign(MathF.Max(LeastWidth, MathF.Abs(side)), side), 1);
    }

    private void ShowFlash(float seconds)
    {
        _flash = seconds;
        Rig.Look = Rig.Look with { Flash = Color.White.WithAlpha(FlashStrength * Math.Clamp(seconds / FlashSeconds, 0, 1)) };
    }
}
