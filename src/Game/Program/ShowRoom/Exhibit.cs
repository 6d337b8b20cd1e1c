namespace Sproutmere;

/// <summary>What the pages of the show room share. Its texts are for those who make the game, so they are English only.</summary>
internal static class Exhibit
{
    /// <summary>A page of cards, one below the other.</summary>
    public static SceneObject Page(string background, string title, params ReadOnlySpan<SceneObject> cards)
    {
        var back = Ui.Image(background).Fill();
        back.Fit = PictureFit.Cover;
        return Ui.Area(back, Ui.Scroll(Ui.Column(18, Align.Stretch, cards)).At(left: 24, top: 160, right: 24, bottom: 216), Heading(title));
    }

    public static SceneObject Heading(string title) => Ui.Ribbon(Ui.Label(title, 56), width: 600).CentreAt(540, 84);

    /// <summary>Something the engine can do, on a card that says where to find it in the code.</summary>
    public static Column Card(string title, string explanation, params ReadOnlySpan<SceneObject> content) =>
        Ui.Column(14, Align.Stretch, Ui.Column(0, Align.Stretch, Ui.Words(title, 38), Ui.Words(explanation, 27)))
            .With(content)
            .On("ui/panel", new(36, 18, 36, 32));

    /// <summary>A thing with its name below.</summary>
    public static Column Named(string name, SceneObject thing) => Ui.Column(4, thing, Ui.Sentence(name, 26));
}
