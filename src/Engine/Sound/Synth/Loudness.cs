namespace Sproutmere.Engine;

/// <summary>Brings every sound to the same loudness, so that only its written volume decides how loud it plays.</summary>
internal static class Loudness
{
    private const float Target = 0.15f;
    private const float Peak = 0.95f;

    /// <summary><paramref name="seconds"/> is the length of the loudest part, which counts.</summary>
    public static void Level(Span<float> sound, float seconds)
    {
        float peak = 0, power = 0, loudest = 0;
        float deep = 0, dull = 0;
        for (var i = 0; i < sound.Length; i += 2)
        {
            peak = MathF.Max(peak, MathF.Max(MathF.Abs(sound[i]), MathF.Abs(sound[i + 1])));

            // The ear hears little below 60 Hz and most above 2,000 Hz.
            var heard = (sound[i] + sound[i + 1]) / 2;
            deep += (heard - deep) * 0.008f;
            heard -= deep;
            dull += (heard - dull) * 0.2f;
            heard += 0.6f * (heard - dull);

            power += (heard * heard - power) / (seconds * Recording.Rate);
            loudest = MathF.Max(loudest, power);
        }

        var gain = MathF.Min(Target / MathF.Sqrt(loudest), Peak / peak);
        foreach (ref var sample in sound)
            sample *= gain;
    }
}
