namespace TobHelper;

/// <summary>What the player copies and pastes, also from and to other programs.</summary>
public static class Clipboard
{
    public static void Copy(string text) => GameLoop.Current.Input.Copied.Text = text;

    public static string Get() => GameLoop.Current.Input.Copied.Text;
}
