namespace Sproutmere;

public static class Impatience
{
    /// <summary>Plays the rest at once when the player presses anything, so that nobody has to wait for what he has seen before.</summary>
    /// <param name="from">Seconds that everybody sees.</param>
    public static Sequence HurriesWithPress(this Sequence sequence, float from)
    {
        var loop = GameLoop.Current;
        var start = loop.Time.UnscaledSeconds;
        var isHurried = false;
        return sequence.OnUpdate(() =>
        {
            if (isHurried || !loop.Input.IsPressed || loop.Time.UnscaledSeconds < start + from)
                return;

            isHurried = true;
            sequence.Complete();
        });
    }
}
