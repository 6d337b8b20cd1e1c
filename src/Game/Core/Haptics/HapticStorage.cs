namespace TobHelper;

partial class Data
{
    public HapticStorage haptic = new();
}

public sealed class HapticStorage
{
    public bool isEnabled = true;
}
