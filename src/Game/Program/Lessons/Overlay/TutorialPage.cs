using static TobHelper.LocalizationKey;

namespace TobTutorial;

/// <summary>The contents of a page.</summary>
public sealed record TutorialPageContent
{
    public LocalizationKey title { get; init; }
    public LocalizationKey text { get; init; }

    /// <summary>Pictures of the new thing, from its first to its last state.</summary>
    public IReadOnlyList<string> pictures { get; init; } = [];

    /// <summary>It changes when plants merge beside it.</summary>
    public bool needsMerges { get; init; }
}

/// <summary>A full-screen page about one new thing, which repeatedly shows how it changes.</summary>
public sealed class TutorialPage : Component
{
    private const float SecondsBeforeTap = 1.5f;
    private const float SecondsPerPicture = 1.3f;
    private const float LargeSize = 620;
    private const float SizeBesidePlants = 360;
    private const float SmallSize = 110;
    private const float PlantHeight = 230;

    private static readonly TextStyle TextStyle = TextStyle.Label with { Size = 50, Wrap = true };

    // In the frame, from its upper left corner
    private static readonly Vector2 Middle = new(465, 410);
    private static readonly Vector2 BesidePlants = new(650, 470);
    private static readonly Vector2 Plot = new(250, 640);
    private static readonly Vector2 OtherPlot = new(330, 350);

    private readonly LocalizedRichText _title = Ui.Label(tap_to_continue, 72);
    private readonly LocalizedRichText _text = Ui.Label(tap_to_continue, TextStyle);
    private readonly Image _picture = Ui.Image("icons/star");
    private readonly SceneObject _plant = Plant();
    private readonly SceneObject _carried = Plant();
    private readonly Image _hand = Ui.Image("icons/tutorial/hand").Size(165, 186).At(left: 0, top: 40);
    private readonly Particles _sparks = Ui.Effect("merge");
    private readonly Row _steps = Ui.Row(18);
    private SceneObject _plants;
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
        page._carried.With(page._hand);
        Ui.Area(
            Ui.Patch(Color.Parse("#2F7DD1")).Fill(),
            Ui.Rays(2600, Color.White.WithAlpha(0.16f)).CentreAt(540, 1080),
            Ui.Image("ui/panel").Size(930, 800).CentreAt(540, 670).With(
                Ui.Patch(Color.Parse("#A6D956"), corner: 36).At(26, 26, 26, 34),
                page._picture,
                page._plants = Ui.Area(page._plant.CentreAt(Plot.X, Plot.Y), page._sparks.CentreAt(Plot.X, Plot.Y - 80), page._carried)),
            Ui.Ribbon(page._title, "blue", 800).CentreAt(540, 225),
            page._steps.CentreAt(540, 1200),
            page._text.Width(900).CentreAt(540, 1440),
            page._tap = Ui.Area(Ui.Label(tap_to_continue, 50).CentreAt(540, 1730)).Also(touch).Hidden()).Solid().Also(page);
        return page.Hidden();
    }

    /// <param name="onTap">Runs when the player leaves the page.</param>
    public void Show(TutorialPageContent content, Action onTap)
    {
        (_content, _onTap) = (content, onTap);
        _title.SetKey(content.title).SetText();
        _text.SetKey(content.text).SetText();
        ShowSteps();
        _tap.Active = false;
        Object.Active = true;
        this.KillTweens();
        this.After(SecondsBeforeTap, () => _tap.Active = true).Unscaled();

        _plants.Active = content.needsMerges;
        _shown = 0;
        ShowPicture();
        Play();
    }

    private static SceneObject Plant()
    {
        var figure = Ui.Figure("carrot", PlantHeight).Also(new Animator { IsUnscaled = true });
        foreach (var part in (string[])["weapon", "handBack", "handFront", "shadow"])
            figure.Show(part, false);
        figure.Swap("eyes", "face/eyes-calm");
        return Ui.Area(figure.CentreAt(0, -10), Ui.Image("board/mound").Size(180, 78).CentreAt(0, 0)).Size(0);
    }

    private void ShowSteps()
    {
        foreach (var old in _steps.Object.Children.ToArray())
            old.Destroy();
        foreach (var (i, picture) in _content.pictures.Index())
        {
            if (i > 0)
                _steps.With(Ui.Image("icons/arrow-right").Size(50));
            _steps.With(Ui.Image("ui/panel").Size(168).With(Fit(Ui.Image(picture), SmallSize).CentreAt(84, 80)));
        }

        _steps.Object.Active = _content.pictures.Count > 1;
    }

    // The hand merges one plant with the other, and what stands beside them changes.
    private void Play()
    {
        if (!_content.needsMerges)
        {
            this.After(SecondsPerPicture, Change).Unscaled();
            return;
        }

        _carried.Active = true;
        Carry(0);
        this.Sequence().Unscaled()
            .Wait(0.5f)
            .Append(this.Animate(0, 1, 0.9f, Carry).Ease(Ease.InOutSine))
            .Append(Merge)
            .Wait(0.4f)
            .Append(Change);
    }

    private void Carry(float way)
    {
        var point = Vector2.Lerp(OtherPlot, Plot, way);
        _carried.CentreAt(point.X, point.Y);
    }

    private void Merge()
    {
        _carried.Active = false;
        _sparks.Play();
        _plant.Transform.PunchScale(0.3f, 0.5f).Unscaled();
    }

    private void Change()
    {
        _shown = (_shown + 1) % _content.pictures.Count;
        ShowPicture();
        _picture.Transform.KillTweens(complete: true);
        _picture.Transform.PunchScale(0.14f, 0.4f).Unscaled();
        this.After(SecondsPerPicture, Play).Unscaled();
    }

    private void ShowPicture()
    {
        _picture.Picture = Art.Get(_content.pictures[_shown]);
        var place = _content.needsMerges ? BesidePlants : Middle;
        Fit(_picture, _content.needsMerges ? SizeBesidePlants : LargeSize).CentreAt(place.X, place.Y);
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
