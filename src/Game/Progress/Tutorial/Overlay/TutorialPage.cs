using static TobHelper.LocalizationKey;

namespace TobTutorial;

/// <summary>What a page tells: the pictures show the new thing from its first to its last state.</summary>
public sealed record TutorialPageContent
{
    public LocalizationKey title { get; init; }
    public LocalizationKey text { get; init; }
    public IReadOnlyList<string> pictures { get; init; } = [];
}

/// <summary>A page over the whole screen about one new thing.</summary>
public sealed class TutorialPage : Component
{
    private const float SecondsBeforeTap = 1.5f;
    private const float SecondsPerPicture = 1.2f;
    private const float LargeSize = 620;
    private const float SmallSize = 122;
    private const float TextWidth = 900;

    private readonly LocalizedRichText _title = Ui.Label(tap_to_continue, 72);
    private readonly LocalizedRichText _text = Ui.Label(tap_to_continue, 50);
    private readonly Image _picture = Ui.Image("icons/star");
    private readonly Row _steps = Ui.Row(20);
    private SceneObject _tap;
    private TutorialPageContent _content;
    private Action _onTap;
    private int _shown;

    public bool WaitsForTap => Object.Active && _tap.Active;

    public static TutorialPage Template()
    {
        var page = new TutorialPage();
        var touch = new PointerArea();
        touch.Clicked += page.Leave;
        Ui.Area(
            Ui.Patch(Color.Parse("#2F7DD1")).Fill(),
            Ui.Rays(2600, Color.White.WithAlpha(0.16f)).CentreAt(540, 1080),
            Ui.Image("ui/panel").Size(930, 800).CentreAt(540, 670).With(page._picture.CentreAt(465, 420)),
            Ui.Ribbon(page._title, "blue", 800).CentreAt(540, 225),
            page._steps.CentreAt(540, 1212),
            page._text.Width(TextWidth).CentreAt(540, 1450),
            page._tap = Ui.Area(Ui.Label(tap_to_continue, 50).CentreAt(540, 1730)).Also(touch).Hidden()).Solid().Also(page);
        return page.Hidden();
    }

    /// <param name="onTap">Runs when the player has left the page.</param>
    public void Show(TutorialPageContent content, Action onTap)
    {
        (_content, _onTap) = (content, onTap);
        _title.SetKey(content.title).SetText();
        _text.SetKey(content.text).SetText();
        foreach (var old in _steps.Object.Children.ToArray())
            old.Destroy();
        foreach (var (i, picture) in content.pictures.Index())
        {
            if (i > 0)
                _steps.With(Ui.Image("icons/next").Size(44));
            _steps.With(Ui.Image("ui/square-cream").Size(168).With(Fit(Ui.Image(picture), SmallSize).CentreAt(84, 78)));
        }

        _steps.Object.Active = content.pictures.Count > 1;
        _tap.Active = false;
        Object.Active = true;
        this.KillTweens();
        _shown = -1;
        ShowNext();
        this.After(SecondsBeforeTap, () => _tap.Active = true).Unscaled();
    }

    private void ShowNext()
    {
        _shown = (_shown + 1) % _content.pictures.Count;
        _picture.Picture = Art.Get(_content.pictures[_shown]);
        Fit(_picture, LargeSize);
        _picture.Transform.KillTweens(complete: true);
        _picture.Transform.PunchScale(0.12f, 0.4f);
        this.After(SecondsPerPicture, ShowNext).Unscaled();
    }

    private void Leave()
    {
        Object.Active = false;
        Invoker.InvokeOnce(ref _onTap);
    }

    private static Image Fit(Image image, float size)
    {
        var natural = image.Picture.Size;
        var scale = size / MathF.Max(natural.X, natural.Y);
        return image.Size(natural.X * scale, natural.Y * scale);
    }
}
