namespace Sproutmere.Pinball;

public sealed class PinballStorage
{
    /// <summary>The player's balls. Any number below 0 stands for a full stock.</summary>
    public int currentBall = -1;
}
