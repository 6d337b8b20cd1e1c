using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>The text that the player has copied. Without a window it is known only here, otherwise to all programs.</summary>
public class CopiedText
{
    public virtual string Text { get; set; } = "";
}

internal sealed class SharedCopiedText : CopiedText
{
    public override string Text
    {
        get => SDL_GetClipboardText()!;
        set => SDL_SetClipboardText(value);
    }
}
