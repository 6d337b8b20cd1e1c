using Sproutmere.Engine;

namespace Sproutmere.Tests;

public sealed class GameContentTests
{
    [Fact]
    public void AllContentIsSound() => Assert.Empty(GameContent.Check());
}
