namespace TobHelper;

/// <summary>All sounds of buttons, popups and motions pass through here.</summary>
public static class InterfaceSound
{
    public static void Play(AudioType sound) { }
}
