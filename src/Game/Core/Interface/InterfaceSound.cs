namespace TobHelper;

/// <summary>All sounds of buttons, popups and motions pass through here, so that no part of a screen needs services for them.</summary>
public static class InterfaceSound
{
    public static void Play(AudioType sound) => AudioManager.Instance?.PlaySound(sound);
}
