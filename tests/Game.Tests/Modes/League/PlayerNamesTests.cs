namespace Sproutmere.Tests;

public sealed class PlayerNamesTests
{
    [Theory]
    [InlineData("Zoë 🥕", "Zoë 🥕")]
    [InlineData(" \u202Eno\r\nway\u0007 ", "noway")]
    [InlineData("क्‍ष", "क्‍ष")] // held together by a sign that nobody sees
    [InlineData("\u202E\n ", "")]
    [InlineData("A name that never ends", "A name that neve")]
    public void ANameIsALineOfVisibleLetters(string name, string cleaned) => Assert.Equal(cleaned, PlayerNames.Clean(name));
}
