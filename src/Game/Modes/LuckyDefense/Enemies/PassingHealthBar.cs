namespace Sproutmere.LuckyDefense;

/// <summary>Shows a health bar for a moment after each change, because a crowd with all its bars would be a muddle.</summary>
public sealed class PassingHealthBar(BarFill bar, Group group) : Component
{
    private const float IntroSeconds = 0.12f;
    private const float VisibleSeconds = 1; // after the last change
    private const float OutroSeconds = 0.18f;
    private const float HiddenScale = 0.85f;

    private float _age;

    public static PassingHealthBar On(BarFill bar)
    {
        var group = bar.Object.Add(new Group { Alpha = 0 });
        return bar.Object.Add(new PassingHealthBar(bar, group));
    }

    /// <param name="ratio">The health that is left, from 0 to 1.</param>
    public void Show(float ratio)
    {
        (_age, Object.Active) = (0, true);
        bar.SetFill(ratio);
    }

    /// <summary>Until the next life, which begins with all health.</summary>
    public void Hide()
    {
        bar.SetFill(1, animate: false);
        Object.Active = false;
        group.Alpha = 0;
    }

    protected override void OnUpdate()
    {
        _age += Loop.Time.Delta;
        group.Alpha = Math.Clamp(group.Alpha + (_age < VisibleSeconds ? Loop.Time.Delta / IntroSeconds : -Loop.Time.Delta / OutroSeconds), 0, 1);
        Transform.LocalScale = new(HiddenScale + (1 - HiddenScale) * group.Alpha);
        if (group.Alpha == 0)
            Object.Active = false;
    }
}
