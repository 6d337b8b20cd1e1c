namespace Sproutmere;

/// <summary>Outlines of white letters, one for each colour of panels and pictures.</summary>
public enum FontMaterialColors
{
    Undefined,
    Black,
    Black_thin_outline,
    Blue,
    Brown,
    Brown_Dark,
    Brown_Menu,
    Brown_Tab,
    Gray,
    Green,
    Pink,
    Purple,
    Red,
    Smoke,
    Teal,
    Teal_Menu,
    Damage_Text,
    Default,
}

public static class FontTheme
{
    private const float ThinOutline = 3; // units

    private static readonly Color PaleFill = Color.Parse("#F4EFF2");

    public static void SetFontMaterial(this Label label, FontMaterialColors color) => label.Style = label.Style with
    {
        Fill = color == FontMaterialColors.Gray ? PaleFill : Color.White,
        Ink = InkOf(color),
        InkWidth = color == FontMaterialColors.Black_thin_outline ? ThinOutline : null,
    };

    private static Color InkOf(FontMaterialColors color) => color switch
    {
        FontMaterialColors.Blue => Color.Parse("#1763B0"),
        FontMaterialColors.Brown => Color.Parse("#9A4A08"),
        FontMaterialColors.Brown_Dark => Color.Parse("#6B3B2C"),
        FontMaterialColors.Brown_Menu => Color.Parse("#5E3A4C"),
        FontMaterialColors.Brown_Tab => Color.Parse("#8A4326"),
        FontMaterialColors.Gray => Color.Parse("#75697A"),
        FontMaterialColors.Green => Color.Parse("#1F6B35"),
        FontMaterialColors.Pink => Color.Parse("#8A0F4E"),
        FontMaterialColors.Purple => Color.Parse("#5A1F9C"),
        FontMaterialColors.Red => Color.Parse("#9E1B38"),
        FontMaterialColors.Smoke => Color.Parse("#61758A"),
        FontMaterialColors.Teal or FontMaterialColors.Teal_Menu => Color.Parse("#0F6A78"),
        _ => TextStyle.InkColor,
    };
}
