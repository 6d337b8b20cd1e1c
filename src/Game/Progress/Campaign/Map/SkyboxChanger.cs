namespace TobHelper;

/// <summary>Changes the light over the landscape around the screen, slowly enough that nobody looks away from the game.</summary>
public static class SkyboxChanger
{
    private const float Seconds = 1.5f;

    /// <param name="sky">The alpha is the strength.</param>
    public static void Change(Color sky)
    {
        var loop = GameLoop.Current;
        var before = loop.Display.Sky;
        if (before == sky)
            return;

        // What is clear has no colour that could show on the way.
        var (from, to) = (before.A == 0 ? sky.WithAlpha(0) : before, sky.A == 0 ? before.WithAlpha(0) : sky);
        loop.Tweens.Animate(0, 1, Seconds, share => loop.Display.Sky = Color.Mix(from, to, share)).Unscaled();
    }
}
