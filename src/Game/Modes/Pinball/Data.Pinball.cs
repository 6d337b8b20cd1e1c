using Sproutmere.Pinball;

namespace TobHelper;

partial class Data
{
    public PinballStorage pinball = new();
}
