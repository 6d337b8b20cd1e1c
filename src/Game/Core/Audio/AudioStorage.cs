namespace TobHelper;

partial class Data
{
    public AudioStorage audio = new();
}

public sealed class AudioStorage
{
    public bool isMusicEnabled = true;
    public bool isSoundEnabled = true;
}
