namespace Sproutmere.Engine;

/// <summary>A filter that follows its cutoff without clicks and may ring at it.</summary>
internal struct Resonator
{
    private float _damping, _a, _b, _c; // set by Tune
    private float _band, _low; // what rings

    public void Tune(float cutoff, float resonance)
    {
        var pitch = MathF.Tan(MathF.PI * Math.Clamp(cutoff, 20, 20000) / Recording.Rate);
        _damping = 2 - 1.96f * resonance;
        _a = 1 / (1 + pitch * (pitch + _damping));
        _b = pitch * _a;
        _c = pitch * _b;
    }

    public void Pass(Filter filter, Span<float> block)
    {
        var ringing = this; // in registers: the loop is twice as fast
        foreach (ref var sample in block)
        {
            var (low, band) = ringing.Swing(sample);
            sample = filter switch
            {
                Filter.Low => low,
                Filter.Band => band,
                _ => sample - band - low,
            };
        }

        this = ringing;
    }

    private (float Low, float Band) Swing(float sample)
    {
        var input = sample - _low;
        var band = _a * _band + _b * input;
        var low = _low + _b * _band + _c * input;
        _band = 2 * band - _band;
        _low = 2 * low - _low;
        return (low, _damping * band);
    }
}
