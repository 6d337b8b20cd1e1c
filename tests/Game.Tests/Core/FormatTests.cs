using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class FormatTests : IDisposable
{
    private readonly GameLoop _loop = new(seed: 1);

    public void Dispose() => _loop.Dispose();

    [Theory]
    [InlineData(0, "0")]
    [InlineData(1234.5f, "1234.5")]
    [InlineData(9_999, "9999")]
    [InlineData(12_345, "12.3K")]
    [InlineData(99_999, "100K")]
    [InlineData(123_456, "123K")]
    [InlineData(9_999_999, "10,000K")]
    [InlineData(12_345_678, "12.3M")]
    [InlineData(100_000_000, "100M")]
    public void AmountsStayShort(float amount, string text)
    {
        using var _ = _loop.Enter();
        Assert.Equal(text, GameUtilities.ChangeMoneyFormat(amount));
    }

    [Theory]
    [InlineData(-5, "0s", "00:00:00")]
    [InlineData(59.9f, "59s", "00:00:59")]
    [InlineData(3_725.4f, "1h 2m", "01:02:05")]
    [InlineData(90_061, "1d 1h", "25:01:01")]
    [InlineData(360_000, "4d 4h", "100:00:00")]
    public void TimesShowTheirTwoLargestUnitsOrAClock(float seconds, string units, string clock)
    {
        using var _ = _loop.Enter();
        Assert.Equal(units, RichTextExtension.GetRemainingTimeString(seconds));
        Assert.Equal(clock, RichTextExtension.GetClockString(seconds));
    }

    [Fact]
    public void PlainNamesHaveOnlyLettersDigitsAndSpaces() => Assert.Equal("Player 1", "Player's #1!".RemoveSpecialCharacter());
}
