/*
 * Shows what labels can do: many languages at once, tags, narrow room, moving letters and a
 * running time. Template builds the cards and keeps the labels that change later; OnStarted begins
 * the endless sequences and notes the time, from which OnUpdate writes the seconds passed.
 * Greetings reads the table of texts itself, since it needs one key in all languages and not only
 * in the player's.
 */
using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Texts: all scripts of the world, and tags within them.</summary>
internal sealed class TextsPage : TabContentUI
{
    private const string Tagged =
        "<color=#E2574C>Colours</color>, <size=130%>sizes</size>, pictures <sprite=3> <sprite=4> and <link=\"a link\"><color=#2F98F0>links</color></link>.";

    private readonly Links _links = new();
    private Label _typed;
    private Label _counted;
    private Label _opened;
    private double _openedAt;

    public override TabContentType TabContentType => TabContentType.Undefined;

    public static TextsPage Template() => Ui.View<TextsPage>(page => Exhibit.Page("ui/back-uncommon", "Texts",
        Exhibit.Card("All scripts", "A text is a key with words in 18 languages. Fonts has all letters.",
            Ui.Grid(3, 10, [.. Greetings()])),
        Exhibit.Card("Tags", "TextTags knows them all. Links can be pressed.",
            Ui.Words(Tagged, 36).Also(page._links)),
        Exhibit.Card("Room", "Labels shrink, sentences break, and the rest ends in dots.",
            Ui.Row(18,
                OnInset(Ui.Label("A giant pumpkin pie", 44)),
                OnInset(Ui.Sentence("A giant pumpkin pie", 34)),
                OnInset(Ui.Label("A giant pumpkin pie", TextStyle.Label with { Size = 40, SmallestSize = 40, Ellipsis = true })))),
        Exhibit.Card("Letters on the move", "Label.VisibleCharacters and Label.CountTo",
            Ui.Row(18,
                (page._typed = Ui.Words("One letter after the other.", 34)).Grow(),
                Ui.Label("Wow!", Ui.Golden(64)).Also(new TextBreathPunchColorLoop()),
                page._counted = Ui.Label("", 60).Width(330))),
        Exhibit.Card("Times", "RichTextExtension",
            Ui.Row(18, Ui.Words("You look at this page for", 34), page._opened = Ui.Label("", 44).Width(200)))));

    /// <summary>
    /// The difference is taken in double and only then made a float, so it stays exact even when
    /// the game has run for long. The time shown grows, though the method speaks of what remains.
    /// </summary>
    protected override void OnUpdate() => _opened.SetRemainingMinutes((float)(Loop.Time.UnscaledSeconds - _openedAt));

    protected override void OnStarted()
    {
        _openedAt = Loop.Time.UnscaledSeconds;
        // The id is what stands in the link tag: the one in Tagged gives "You followed a link."
        _links.Followed += id => Toast.Show($"You followed {id}.");
        // The letters appear evenly over 1.2 seconds, however many there are, and stay for 2
        // before the round begins again.
        this.Sequence()
            .Append(this.Count(0, _typed.CharacterCount, 1.2f, count => _typed.VisibleCharacters = count).Ease(Ease.Linear))
            .Wait(2).Loops(-1);
        // The target is chosen within the step, so anew in each round: from 0 up to 1,234,567, and
        // from there back to 0.
        this.Sequence().Append(() => _counted.CountTo(_counted.Number == 0 ? 1_234_567 : 0, seconds: 2)).Wait(3).Loops(-1);
    }

    private static IEnumerable<SceneObject> Greetings()
    {
        // The table is parsed once, before the loop, and the row is found by the key in its first
        // column.
        var texts = LocalizationParser.Parse(LocalizationService.ReadTable()).Find(row => row[0] == $"{hello_text}");
        foreach (var resource in LocalizationLanguageResource.All)
        {
            var name = Ui.Words(resource.Name, 26);
            var hello = Ui.Words(LocalizationService.TextOf(texts, resource.Language), 38);
            // Both labels are told their own language, because neighbours on this page differ in
            // it.
            name.Language = hello.Language = $"{resource.Language}";
            yield return Ui.Row(14, Align.Left, Ui.Image($"icons/flag/{resource.Language}").Size(72), Ui.Column(-8, Align.Left, name, hello)).Size(306, 84);
        }
    }

    /// <summary>
    /// One size for all samples, 302 by 108 less 16 on each side, leaves 270 by 76 for the text. So
    /// the ways of fitting can be compared.
    /// </summary>
    private static SceneObject OnInset(Label text) => Ui.Image("ui/panel-inset").Size(302, 108).With(text.Fill(margin: 16));
}
