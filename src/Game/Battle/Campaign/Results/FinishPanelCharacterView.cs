namespace Sproutmere;

/// <summary>A place for a hero on the panels at the end of a battle. The height is measured from the feet to the top.</summary>
/// <param name="mood">Of the face; null for the hero's own.</param>
public sealed class FinishPanelCharacterView(float height, string mood = null) : Component
{
    private const float JumpHeight = 130;
    private const float JumpSeconds = 0.4f;

    private Rig _figure;

    /// <summary>Free for a hero.</summary>
    public bool IsReady => _figure == null;

    /// <summary>Adds a hero, who is still hidden.</summary>
    public void Setup(string figure)
    {
        _figure = Ui.Figure(figure, height).Also(new Animator { IsUnscaled = true });
        if (mood != null)
        {
            _figure.Mood = mood;
            _figure.Swap("mouth", "face/mouth-ouch");
        }

        Object.With(_figure.Hidden());
    }

    public void JumpIn()
    {
        _figure.Object.Active = true;
        AudioManager.Instance.PlaySound(AudioType.CharacterDeckPlacement);
        var place = _figure.Transform;
        var scale = place.LocalScale;
        place.LocalScale = Vector2.Zero;
        place.ScaleTo(scale, JumpSeconds).Ease(Ease.OutBack).Unscaled();
        place.JumpTo(place.Point, JumpHeight, JumpSeconds).Unscaled();
    }
}
