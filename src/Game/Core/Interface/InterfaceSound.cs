namespace TobHelper;

/// <summary>Plays the sounds of buttons, popups and motions, which get no services of their own.</summary>
public static class InterfaceSound
{
    public static void Play(AudioType sound) => AudioManager.Instance?.PlaySound(sound);
}
