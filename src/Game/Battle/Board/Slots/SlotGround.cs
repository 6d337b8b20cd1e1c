namespace Sproutmere;

/// <summary>The earth of a slot: dry or wet, lit, or closed by a blocker.</summary>
public sealed class SlotGround : Visual
{
    private const float LightSeconds = 0.12f;
    private const float BreathSeconds = 0.6f;
    private const float LeastGlow = 0.6f; // of the breath
    private const float DrySeconds = 0.7f;
    private const float MostDust = 0.5f;
    private const float SoakSeconds = 0.5f; // when a longer pipe reaches it

    // When a blocker is removed, its ground glows and gives way to the earth below, over which light runs.
    private const float GlowSeconds = 0.12f;
    private const float FadeSeconds = 0.5f;
    private const float ShineSeconds = 0.7f;

    private static readonly Color Dust = Color.Parse("#E6CBA6");

    private readonly string _ring;
    private readonly Matrix3x2 _place; // the art lies around the middle of the board
    private readonly Picture _reached;

    private Picture _normal;
    private Picture _wet;
    private Picture _hot;
    private Picture _blocked;
    private Look _blockedLook;
    private float _shine;
    private float _wetness;
    private float _dust = MostDust;
    private float _heat;
    private float _glow;
    private Tween _light;
    private Tween _breath;
    private Tween _water;
    private Tween _opening;

    public SlotGround(RingType ring, int sector, SoilType soil)
    {
        Layer = BoardLayers.Slots;
        _ring = $"board/slot-{ring.ToString().ToLowerInvariant()}-";
        Soil = soil;
        _reached = Art.Get(_ring + "reached");
        _place = Matrix3x2.CreateRotation((BoardShape.SectorAngle(sector) - 90) * MathF.PI / 180)
            * Matrix3x2.CreateScale(1, BoardShape.Flatness)
            * Matrix3x2.CreateScale(1 / BoardShape.ArtUnits)
            * Matrix3x2.CreateTranslation(-BoardShape.SlotPoint(ring, sector));
    }

    /// <summary>What the earth is like now.</summary>
    public SoilType Soil
    {
        get;
        set
        {
            field = value;
            _normal = Art.Get(Earth + "normal");
            _wet = Art.Get(Earth + "wet");
            _hot = Art.Get(Earth + "hot");
        }
    }

    /// <summary>Gold, to show that something may be put here.</summary>
    public bool IsLit
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            _light?.Kill();
            _light = this.Animate(_heat, value ? 1 : 0, LightSeconds, heat => _heat = heat);
        }
    }

    /// <summary>Pale, because no pipe reaches it.</summary>
    public bool IsDusty
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            this.Animate(_dust, value ? MostDust : 0, SoakSeconds, dust => _dust = dust);
        }
    } = true;

    /// <summary>A breathing rim around open or closed ground, to show that a merge would send sparks here.</summary>
    public bool IsInReach
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            _breath?.Kill();
            _breath = value
                ? this.Animate(1, LeastGlow, BreathSeconds, glow => _glow = glow).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo)
                : this.Animate(_glow, 0, LightSeconds, glow => _glow = glow);
        }
    }

    private string Earth =>
        _ring + Soil switch { SoilType.Water => "water-", SoilType.Dry => "dry-", SoilType.Upgrade => "upgrade-", _ => "" };

    /// <summary>Makes the earth dark for some seconds; then it dries.</summary>
    public void Water(float seconds)
    {
        _water?.Kill();
        _wetness = 1;
        _water = this.Animate(1, 0, DrySeconds, wetness => _wetness = wetness).Delay(seconds);
    }

    /// <summary>Covers the earth with that of a blocker.</summary>
    public void Close(BlockerType blocker)
    {
        _opening?.Kill();
        _shine = 0;
        _blockedLook = default;
        _blocked = Art.Get(blocker switch
        {
            BlockerType.Frozen => _ring + "blocked-ice",
            BlockerType.Golden or BlockerType.GoldMine => _ring + "blocked-gold",
            _ => Earth + "blocked",
        });
    }

    /// <summary>Shows the earth at once.</summary>
    public void Open()
    {
        _opening?.Kill();
        _shine = 0;
        _blocked = null;
    }

    /// <summary>Lets the ground of the blocker vanish.</summary>
    public void PlayOpening()
    {
        _opening?.Kill();
        _opening = this.Sequence()
            .Append(this.Animate(0, 1, GlowSeconds, glow => ShowBlocked(glow, 1)))
            .Append(this.Animate(1, 0, FadeSeconds, rest => ShowBlocked(rest, rest)))
            .Append(() => _blocked = null)
            .Append(this.Animate(0, 1, ShineSeconds, shine => _shine = shine));
    }

    public override void Draw(Painter painter)
    {
        var place = _place * Transform.ToWorld;
        if (_blocked == null || _blockedLook.Alpha < 1)
        {
            painter.Draw(_normal, place, new Look { Shine = _shine, Flash = Dust.WithAlpha(_dust) });
            if (_wetness > 0)
                painter.Draw(_wet, place, new Look { Alpha = _wetness });
            if (_heat > 0)
                painter.Draw(_hot, place, new Look { Alpha = _heat });
        }

        if (_blocked != null)
            painter.Draw(_blocked, place, _blockedLook);
        if (_glow > 0)
            painter.Draw(_reached, place, new Look { Alpha = _glow });
    }

    private void ShowBlocked(float glow, float alpha) =>
        _blockedLook = new Look { Flash = Color.Parse("#FFF7C0").WithAlpha(0.8f * glow), Alpha = alpha };
}
