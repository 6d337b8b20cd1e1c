namespace Sproutmere;

/// <summary>A place for one of the player's perks in this battle. Pressing it explains the perk.</summary>
public sealed class PerkSlot : Component
{
    public const float Size = 116;

    private const float StepSeconds = 0.4f;

    private readonly BaseButton _button = new();
    private PerkFace _face;

    public event Action<PerkSlot> Clicked;

    public PerkData PerkData { get; private set; }

    public bool IsEmpty => PerkData == null;

    public static PerkSlot Template() => Ui.View<PerkSlot>(slot => Ui.Area(
        Ui.Patch(TextStyle.InkColor, corner: 24).Fill(),
        Ui.Patch(Color.Parse("#5E3A4C"), corner: 18).Fill(6),
        (slot._face = Ui.PerkTile(Size)).Also(slot._button).Hidden()).Size(Size));

    /// <param name="perk">Null for a place that is free.</param>
    public void Initialize(PerkData perk)
    {
        PerkData = perk;
        _face.Object.Active = !IsEmpty;
        if (!IsEmpty)
            _face.Show(perk);
    }

    /// <summary>Plays a motion when a perk arrives.</summary>
    public void AnimateSelection()
    {
        _face.Transform.LocalScale = Vector2.Zero;
        this.Sequence()
            .Append(_face.Transform.ScaleTo(1.5f, StepSeconds).Ease(Ease.OutBack))
            .Append(_face.Transform.ScaleTo(0.5f, StepSeconds).Ease(Ease.InBack))
            .Append(_face.Transform.ScaleTo(1, StepSeconds).Ease(Ease.OutBack)).Unscaled();
    }

    protected override void OnCreated() => _button.Clicked += () => Clicked?.Invoke(this);
}

partial class Ui
{
    /// <summary>A square tile with a perk.</summary>
    public static PerkFace PerkTile(float size) => View<PerkFace>(face =>
        (face.Tile = Image("icons/rarity/square-common")).Size(size).With(face.Picture = Area().Size(size * 0.86f).At(top: size * 0.04f)));
}
