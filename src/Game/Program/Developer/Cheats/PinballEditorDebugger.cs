using Sproutmere.Pinball;

namespace Sproutmere;

public sealed class PinballEditorDebugger(PinballManager pinball) : ICheats
{
    public (string Icon, string Name) Title => ("icons/pinball", "Pinball");

    public void AddBall(int amount = 10, bool canExceed = true) => pinball.AddBalls(amount, ResourceInfo.Undefined, canExceed);
}
