namespace Sproutmere;

/// <summary>For the word of a great moment: it breathes twice, then shakes itself and runs through all colours.</summary>
public sealed class TextBreathPunchColorLoop : UIEffect
{
    private const float Breath = 1.05f;
    private const float HalfBreathSeconds = 0.4f;
    private const float AccentShrinking = 0.9f;
    private const float PunchAngle = 12;
    private const int PunchOscillations = 3;
    private const float PunchSeconds = 0.4f;

    // White is the text as it is.
    private static readonly Color[] Colors =
        [.. new[] { "#FFFFFF", "#FF8A9C", "#FFC06A", "#FFF07A", "#B8F25C", "#A6ECFF", "#E0B8FF", "#FFFFFF" }.Select(Color.Parse)];

    /// <summary>0 for a word that isn't shown for long.</summary>
    public int BreathsBeforeAccent { get; init; } = 2;

    private Label _text; // it has to become white again even if the scene closes, when nothing can be looked up any more

    protected override IEnumerable<Tween> Play()
    {
        _text = Object.Get<Label>();
        var loop = this.Sequence();
        for (var i = 0; i < BreathsBeforeAccent; i++)
            loop.Append(ScaleTo(Breath, HalfBreathSeconds)).Append(ScaleTo(1, HalfBreathSeconds));
        loop.Append(ScaleTo(Breath, HalfBreathSeconds))
            .Append(ScaleTo(Breath * AccentShrinking, 0.08f))
            .Append(ScaleTo(Breath, 0.12f))
            .Append(this.Animate(0, 1, PunchSeconds, Punch).Ease(Ease.Linear))
            .Append(ScaleTo(1, HalfBreathSeconds));
        yield return loop.Loops(-1).Unscaled().OnKill(() => Punch(1));
    }

    private ValueTween ScaleTo(float scale, float seconds) => Transform.ScaleTo(scale, seconds).Ease(Ease.InOutSine);

    private void Punch(float way)
    {
        Transform.LocalRotation = Rotation + PunchAngle * (1 - way) * MathF.Sin(way * PunchOscillations * MathF.Tau);

        var place = way * (Colors.Length - 1);
        var index = Math.Min((int)place, Colors.Length - 2);
        _text.Look = _text.Look with { Tint = Color.Mix(Colors[index], Colors[index + 1], place - index) };
    }
}
