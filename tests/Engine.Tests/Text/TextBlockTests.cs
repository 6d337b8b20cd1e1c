using System.Numerics;
using SkiaSharp;

namespace Sproutmere.Engine.Tests;

public class TextBlockTests
{
    private static readonly TextStyle Label = TextStyle.Label with { Size = 44 };
    private static readonly Color Red = Color.Parse("#FF0000");

    [Theory]
    [InlineData("one<BR>two<br/>three", "one\ntwo\nthree")]
    [InlineData("<Color=#FF0000>red</COLOR> <size=120%>large</size>", "red large")]
    [InlineData("3 < 4, 5 > 4, <3", "3 < 4, 5 > 4, <3")]
    [InlineData("<unknown=1>word</unknown><sprite=99><sprite=>", "word")]
    [InlineData("<b>never closed, </i>never opened", "never closed, never opened")]
    [InlineData("no end <color=#FF0000", "no end <color=#FF0000")]
    [InlineData("a < b <b>c</b>", "a < b c")]
    public void TagsAreNotShownAndAllElseIs(string text, string shown) =>
        Assert.Equal(shown, string.Concat(Read(text).Characters.Select(char.ConvertFromUtf32)));

    [Fact]
    public void ATagThatMakesNoSenseEndsAtItsOwnClosingTag()
    {
        var spans = Read("<color=#FF0000>a<color=oops>b</color>c</color>d<size=huge>e</size>").Spans;

        Assert.Equal([(3, Red), (5, null)], spans.Select(span => (span.End, span.Color)));
        Assert.All(spans, span => Assert.Equal(1, span.Scale));
    }

    [Fact]
    public void PlayersCannotWriteTags()
    {
        var shown = Read(TextTags.Escape("<size=500%>Bob")).Characters.Select(char.ConvertFromUtf32);
        Assert.Equal("<size=500%>Bob", string.Concat(shown).Replace("\u200B", ""));
    }

    [Theory]
    [InlineData("Sprinkler", 200, 0, 30, 43)] // a bit smaller
    [InlineData("Sprinkler", 60, 0, 20, 20)] // never below the smallest size
    [InlineData("Sprinkler", 400, 30, 24, 43)] // too low a room
    [InlineData("Sprinkler", 400, 36, 44, 44)] // capitals may fill the room
    public void LongLabelsShrink(string text, float width, float height, float least, float most)
    {
        var block = new TextBlock { Text = text, Style = Label, Room = new(0, 0, width, height) };
        Assert.InRange(block.FontSize, least, most);
    }

    [Fact]
    public void SentencesShrinkUntilNoWordIsBrokenAndAllLinesFit()
    {
        var block = new TextBlock { Text = "Geschwindigkeitserhöhung", Style = TextStyle.Sentence, Room = new(0, 0, 400, 0) };
        Assert.InRange(block.FontSize, 24, 31);
        Assert.InRange(block.Box.Height, 24, 45);

        block.Text = "Once in its life, charges at an enemy and stuns it.";
        Assert.Equal(32, block.FontSize);
        block.Room = new(0, 0, 400, 70);
        Assert.InRange(block.FontSize, 24, 31);
        Assert.InRange(block.Box.Height, 50, 75);
    }

    [Fact]
    public void JapanesePhrasesShrinkBeforeTheyBreak()
    {
        Assert.SkipUnless(Fonts.CanShow("ja"), "No Japanese letters on this computer.");
        var text = "ランダムなおじゃま4個のレベル";
        var block = new TextBlock { Text = text, Language = "ja", Style = TextStyle.Sentence, Room = new(0, 0, 260, 0) };
        Assert.InRange(block.FontSize, 24, 31);
    }

    [Theory]
    [InlineData(true, 200, 80)]
    [InlineData(false, 200, 0)]
    public void WhatNeverFitsEndsEarlyIfTheStyleSaysSo(bool wrap, float width, float height)
    {
        var style = TextStyle.Sentence with { Wrap = wrap, Ellipsis = true };
        var block = new TextBlock { Text = "An even longer sentence that has no room here at all", Style = style, Room = new(0, 0, width, height) };
        Assert.InRange(block.Box.Width, 100, 200);
        Assert.InRange(block.Box.Height, 24, 80);
    }

    [Fact]
    public void ALabelTakesTheSameRoomWhetherItIsShapedOrNot()
    {
        var fast = new TextBlock { Text = "Gems: 12,480", Style = Label };
        var shaped = new TextBlock { Text = "Gems: 12,480", Style = Label, Language = "ar" };
        Assert.Equal(fast.Box.Width, shaped.Box.Width, 0.5f);
    }

    [Fact]
    public void LinksAreFoundWhereTheirWordsStand()
    {
        var block = new TextBlock
        {
            Text = "Look at <link=skill>this</link><br>and <link=\"perk\">that</link>",
            Style = TextStyle.Sentence with { Align = TextAlign.End },
            Room = new(-200, -100, 400, 200),
        };

        var (right, upper, lower) = (block.Box.Right - 10, block.Box.Top - 20, block.Box.Y + 20);
        Assert.Equal(["skill", "perk", null], new Vector2[] { new(right, upper), new(right, lower), new(block.Box.X + 5, upper) }.Select(block.LinkAt));
    }

    [Fact]
    public void ArabicAppearsFromTheRightAndStaysInPlace()
    {
        Assert.SkipUnless(Fonts.CanShow("ar"), "No Arabic letters on this computer.");
        var block = new TextBlock { Text = "<color=#FF0000>مرة</color> واحدة في حياته", Language = "ar" };
        var (left, right) = Inked(block);

        block.VisibleCharacters = 5;
        var (firstLeft, firstRight) = Inked(block);

        Assert.Equal(right, firstRight);
        Assert.InRange(firstLeft, left + (right - left) / 2, right);
    }

    [Theory]
    [InlineData("مرة $1")]
    [InlineData("مرة +1%")]
    [InlineData("مرة ×2")]
    [InlineData("مربـ$1")] // a short word stands together with its number
    public void NumbersAmongArabicWordsKeepTheirSignsOnTheirSides(string text)
    {
        Assert.SkipUnless(Fonts.CanShow("ar"), "No Arabic letters on this computer.");
        var block = new TextBlock { Text = text, Language = "ar" };
        var (left, _) = Inked(block);

        block.VisibleCharacters = 5; // up to the first sign

        Assert.Equal(left, Inked(block).Left);
    }

    [Fact]
    public void NumbersAmongArabicWordsFollowEachOtherFromTheRight()
    {
        Assert.SkipUnless(Fonts.CanShow("ar"), "No Arabic letters on this computer.");
        var block = new TextBlock { Text = "مرة +20 (+5)", Language = "ar" };
        var (left, _) = Inked(block);

        block.VisibleCharacters = 7; // up to the first number

        Assert.True(Inked(block).Left > left, "The second number stands on the right of the first.");
    }

    [Fact]
    public void EachLanguageHasItsOwnShapesOfSharedCharacters()
    {
        Assert.SkipUnless(Fonts.CanShow("ja") && Fonts.CanShow("zh"), "No Chinese and Japanese letters on this computer.");
        using var japanese = Draw(new TextBlock { Text = "直", Language = "ja" });
        using var chinese = Draw(new TextBlock { Text = "直", Language = "zh" });
        Assert.NotEqual(japanese.Bytes, chinese.Bytes);
    }

    [Fact]
    public void ATextThatStartsToFadeDoesNotJump()
    {
        var block = new TextBlock { Text = "Fade", Style = Label };
        using var opaque = new SKPaint();
        using var letters = Draw(block);
        using var image = Draw(block, opaque);
        Assert.InRange(letters.Bytes.Zip(image.Bytes, (one, other) => Math.Abs(one - other)).Max(), 0, 3);
    }

    private static TaggedText Read(string text)
    {
        var tagged = new TaggedText();
        TextTags.Read(text, Label, tagged);
        return tagged;
    }

    private static SKBitmap Draw(TextBlock block, SKPaint paint = null)
    {
        var bitmap = new SKBitmap(600, 100);
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(20.3f, 20.6f);
        block.Draw(canvas, paint);
        return bitmap;
    }

    /// <summary>The first and the last column with any ink.</summary>
    private static (int Left, int Right) Inked(TextBlock block)
    {
        using var bitmap = Draw(block);
        var columns = Enumerable.Range(0, bitmap.Width)
            .Where(x => Enumerable.Range(0, bitmap.Height).Any(y => bitmap.GetPixel(x, y).Alpha > 0))
            .ToArray();
        return (columns[0], columns[^1]);
    }
}
