using Sproutmere.Pinball;

namespace TobHelper;

partial class Data
{
    [ChangesWithTime] public PinballStorage pinball = new();
}
