namespace Sproutmere.Engine.Tests;

public class ArtCheckTests
{
    [Theory]
    [InlineData("viewBox='0 0 40 40' width='40' height='40'", "<path d='M0 0'", "")]
    [InlineData("width='40' height='40'", "", "")]
    [InlineData("viewBox='0 0 40 40' width='40' height='90'", "", "height")]
    [InlineData("viewBox='0 0 40 40' width='40' height='40'", "<text>9</text>", "text")]
    [InlineData("viewBox='0 0 40 40' width='40' height='40'", "<rect fill='url(#sky)'/>", "fill")]
    [InlineData("viewBox='0 0 40 40' width='40' height='40'", "<use href='#leaf'/>", "href")]
    [InlineData("viewBox='0 0 40 40' width='40' height='40'", "<rect style='fill:red'/>", "style")]
    public void FaultsOfPicturesAreNamed(string frame, string shapes, string field)
    {
        using var folder = new TestFolder();
        folder.Write("broken.svg", $"<svg xmlns=\"http://www.w3.org/2000/svg\" {frame.Replace('\'', '"')}>{shapes.Replace('\'', '"')}</svg>");

        var fault = Assert.Single(ArtCheck.CheckPicture(folder.PathOf("broken.svg")));
        Assert.Equal(field, fault.Field);
        Assert.NotEmpty(fault.Reason);
    }
}
