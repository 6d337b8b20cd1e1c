namespace Sproutmere;

/// <summary>Makes a part of the display faint while a fighter is behind it.</summary>
public sealed class SeeThrough : Component
{
    private const float Faint = 0.4f;
    private const float FadeSeconds = 0.2f;
    private const float Margin = 24; // of what is drawn around the middle of a fighter, in units of the screen

    private readonly Group _group = new();
    private TargetingManager _targets;

    public void Construct(TargetingManager targets) => _targets = targets;

    protected override void OnCreated() => Object.Add(_group);

    protected override void OnUpdate()
    {
        var step = (1 - Faint) * Loop.Time.UnscaledDelta / FadeSeconds;
        _group.Alpha = Math.Clamp(_group.Alpha + (HidesSomebody() ? -step : step), Faint, 1);
    }

    private bool HidesSomebody()
    {
        var (box, fighters) = (Object.ScreenBox.Grown(Margin), _targets.Soldiers);
        for (var i = 0; i < fighters.Count; i++)
        {
            if (!fighters[i].IsDead && box.Contains(Loop.Display.ToScreen(fighters[i].Centre)))
                return true;
        }

        return false;
    }
}
