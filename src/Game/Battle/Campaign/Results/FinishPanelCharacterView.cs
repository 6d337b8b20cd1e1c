namespace Sproutmere;

/// <summary>
/// A place for a hero on the panels at the end of a battle. Heroes look to the middle, where there is room for what they hold. The
/// height is measured from the feet to the top.
/// </summary>
/// <param name="mood">Of the face; null for the hero's own.</param>
public sealed class FinishPanelCharacterView(float height, string mood = null) : Component
{
    private const float JumpHeight = 130;
    private const float JumpSeconds = 0.4f;

    private Rig _figure;

    /// <summary>Free for a hero.</summary>
    public bool IsReady => _figure == null;

    private bool IsOnTheRight => ((UiRect)Transform).AnchoredPosition.X > Screen.Width / 2;

    /// <summary>Adds a hero, who is still hidden.</summary>
    public void Setup(string figure)
    {
        _figure = Ui.Figure(figure, height).Also(new Animator { IsUnscaled = true });
        if (mood != null)
        {
            _figure.Mood = mood;
            _figure.Swap("mouth", "face/mouth-ouch");
        }

        if (IsOnTheRight)
            _figure.Transform.LocalScale *= new Vector2(-1, 1);
        Object.With(_figure.Hidden());
    }

    public void JumpIn()
    {
        _figure.Object.Active = true;
        AudioManager.Instance.PlaySound(AudioType.CharacterDeckPlacement);
        var (place, box) = (_figure.Transform, _figure.Box);
        place.Point += new Vector2(IsOnTheRight ? MathF.Min(0, Screen.Width - box.Right) : MathF.Max(0, -box.X), 0); // some are wide
        var scale = place.LocalScale;
        place.LocalScale = Vector2.Zero;
        place.ScaleTo(scale, JumpSeconds).Ease(Ease.OutBack).Unscaled();
        place.JumpTo(place.Point, JumpHeight, JumpSeconds).Unscaled();
    }
}
