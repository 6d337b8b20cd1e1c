namespace Sproutmere;

/// <summary>How far a reward is on its way to the player.</summary>
public enum RewardState
{
    ToCome,
    Ready,
    Claimed,
    Locked, // on a track that was not bought
}

/// <summary>A reward on a tile in the colour of its rarity, wherever something is won, sold or promised.</summary>
public sealed class RewardCell : Component
{
    private const float ClaimedAlpha = 0.5f;
    private const float SignShare = 0.5f; // of the picture
    internal const float AmountShare = 0.34f; // of the picture, like the next
    private const float WidestAmount = 1.2f;
    private const float TallHero = 270; // smaller ones stay smaller

    internal Group Content;
    internal Image Tile;
    internal SceneObject Rays;
    internal Image Icon;
    internal SceneObject Hero;
    internal Label Amount;
    internal SceneObject Check;
    internal SceneObject Lock;
    internal Badge Dot;
    internal UIBreathEffect Breath;

    /// <summary>Whether rays show that the player can take it.</summary>
    public bool EnableVfx { private get; set; } = true;

    public RewardState State
    {
        set
        {
            Content.Alpha = value == RewardState.Claimed ? ClaimedAlpha : 1;
            Check.Active = value == RewardState.Claimed;
            Lock.Active = value == RewardState.Locked;
            Dot.IsOn = Breath.Enabled = value == RewardState.Ready;
            Rays.Active = EnableVfx && value == RewardState.Ready;
        }
    }

    public void Show(Picture icon, string amount, Rarity rarity = Rarity.Rare)
    {
        Tile.Picture = Tile.Picture.Of(rarity);
        Icon.Picture = icon;
        Amount.Text = amount;
        Amount.Style = Amount.Style with { Size = Icon.Rect.Width * AmountShare };
        var excess = Amount.Measure(float.PositiveInfinity).X / (Icon.Rect.Width * WidestAmount);
        if (excess > 1) // "forever" in most languages
            Amount.Style = Amount.Style with { Size = Amount.Style.Size / excess };
        (Icon.Object.Active, Hero.Active) = (true, false);
        Hero.DestroyChildren();
    }

    /// <summary>Puts a hero in the place of the picture.</summary>
    /// <param name="sign">Stands in the corner, for what isn't the hero himself.</param>
    public void ShowHero(string character, Picture sign = null)
    {
        (Icon.Object.Active, Hero.Active) = (false, true);
        var height = MathF.Min(1, Cast.Get(character).Height / TallHero) * Icon.Rect.Height;
        Hero.With(Ui.Figure(character, height).At(bottom: Icon.Rect.Height / 6));
        if (sign != null)
            Hero.With(Ui.Image(sign).Size(Icon.Rect.Height * SignShare).At(right: 0, bottom: 0));
    }
}

partial class Ui
{
    /// <summary>A tile for a reward, to be filled with <see cref="Sproutmere.RewardCell.Show"/>.</summary>
    public static RewardCell RewardCell(float size = 144) => View<RewardCell>(cell => Area(
        (cell.Content = Group()).Also(cell.Breath = new UIBreathEffect { Enabled = false }).With(
            (cell.Tile = Image("icons/rarity/square-rare")).Fill(),
            cell.Rays = Area(Rays(size * 1.6f, Color.White)).Fill(size * 0.09f).Also(new Clip { Corner = size * 0.16f }).Hidden(),
            (cell.Icon = Image("icons/gem")).Size(size * 0.74f).CentreAt(size / 2, size * 0.48f),
            cell.Hero = Area().Fill(size * 0.06f).Also(new Clip { Corner = size * 0.14f }).Hidden(), // some carry long things
            (cell.Amount = Label("", size * 0.74f * Sproutmere.RewardCell.AmountShare)).At(right: size * 0.06f, bottom: size * 0.04f)),
        cell.Check = Image("icons/check").Size(size * 0.7f).Hidden(),
        cell.Lock = Image("icons/lock").Size(size * 0.4f).At(top: size * -0.14f, right: size * -0.12f).Hidden(),
        (cell.Dot = Badge()).At(top: -18, right: -18)).Size(size, size * 132 / 128));
}
