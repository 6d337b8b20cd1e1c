namespace Sproutmere.Engine;

/// <summary>How a picture is drawn. The default is plain: as it was painted.</summary>
public readonly record struct Look
{
    private readonly Color _lack; // what the tint takes away, so that nothing set means white
    private readonly float _fade;

    /// <summary>Multiplies the colours of the picture.</summary>
    public Color Tint
    {
        get => new(1 - _lack.R, 1 - _lack.G, 1 - _lack.B, 1 - _lack.A);
        init => _lack = new(1 - value.R, 1 - value.G, 1 - value.B, 1 - value.A);
    }

    public float Alpha
    {
        get => 1 - _fade;
        init => _fade = 1 - value;
    }

    /// <summary>Covers the picture in its own shape; the alpha is the strength.</summary>
    public Color Flash { get; init; }

    /// <summary>1 takes all colour away.</summary>
    public float Grey { get; init; }

    /// <summary>Added to the strength of the colours: 1 doubles it.</summary>
    public float Saturation { get; init; }

    /// <summary>The colour of a rim around the picture, or nothing.</summary>
    public Color Outline { get; init; }

    /// <summary>From 0 to 1 the picture crumbles away.</summary>
    public float Dissolve { get; init; }

    /// <summary>From 0 to 1 a band of light runs over the picture.</summary>
    public float Shine { get; init; }

    /// <summary>Adds its light to what lies behind.</summary>
    public bool Additive { get; init; }

    internal bool IsTinted => _lack != default;
    internal float ColorStrength => (1 - Grey) * (1 + Saturation);
    internal bool NeedsShader => Dissolve > 0 || Shine is > 0 and < 1;

    /// <summary>Nothing but alpha: the fast way of drawing is enough.</summary>
    internal bool IsPlain =>
        _lack == default && Flash.A == 0 && Outline.A == 0 && Grey == 0 && Saturation == 0 && Dissolve == 0 && Shine == 0 && !Additive;
}
