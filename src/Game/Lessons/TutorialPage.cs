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
    private const float FadeSeconds = 0.25f;
    private const float SecondsBeforeTap = 1.5f;
    private const float SecondsPerPicture = 1.3f;
    private const float LargeSize = 330;
    private const float SmallSize = 110;
    private const float Zoom = 2; // of the board
    private const float PlantHeight = 230;

    private static readonly TextStyle TextStyle = TextStyle.Label with { Size = 50, Wrap = true };

    // The middle of the board in the frame, from its upper left corner: beside merging plants or alone, what is new is well visible
    private static readonly Vector2 BoardOfMerge = new(290, 0);
    private static readonly Vector2 BoardOfOne = new(439, -40);

    // Where a merge of carrots reaches: to the next plot clockwise
    private const int Sector = 1;
    private const int NextSector = 2;

    // Smaller merges send out no sparks.
    private const int LevelBefore = 1;
    private const int LevelAfter = 2;

    private readonly LocalizedRichText _title = Ui.Label(tap_to_continue, 72);
    private readonly LocalizedRichText _text = Ui.Label(tap_to_continue, TextStyle);
    private readonly Image _picture = Ui.Image("icons/star");
    private readonly SceneObject _plant = Plant();
    private readonly SceneObject _carried = Plant();
    private readonly Image _badge = Badge();
    private readonly Label _level = Ui.Label($"{LevelBefore}", 34);
    private readonly Sprite _ground = new(); // of what is new
    private readonly Sprite _reach = new() { Picture = Art.Get("board/slot-middle-reached") }; // lights up before the merge
    private readonly SceneObject _board = Ui.Area().Size(0);
    private readonly Image _hand = Ui.Image("icons/tutorial/hand").Size(165, 186).At(left: 0, top: 40);
    private readonly Particles _sparks = Ui.Effect("merge");
    private readonly Row _steps = Ui.Row(18);
    private Group _sheet;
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
        page._carried.With(Badge().With(Ui.Label($"{LevelBefore}", 34).Fill()), page._hand);
        page._plant.With(page._badge.With(page._level.Fill()));
        page._board.With(page.CreateBoard());
        page._sheet = Ui.Group(
            Ui.Patch(Color.Parse("#2F7DD1")).Fill(),
            Ui.Rays(2600, Color.White.WithAlpha(0.16f)).CentreAt(540, 1080),
            Ui.Image("ui/popup").Size(950, 820).CentreAt(540, 670).With(
                Ui.Area(
                    Ui.Patch(Color.Parse("#A6D956")).Fill(),
                    page._board,
                    page._picture,
                    page._plants = Ui.Area(page._plant, page._sparks, page._carried)).At(36, 36, 36, 44).Also(new Clip { Corner = 40 })),
            Ui.Ribbon(page._title, "blue", 800).CentreAt(540, 242),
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
        _sheet.Alpha = 0;
        _sheet.FadeTo(1, FadeSeconds).Unscaled();
        this.KillTweens();
        this.After(SecondsBeforeTap, () => _tap.Active = true).Unscaled();

        _reach.Object.Active = false;
        _plants.Active = content.needsMerges || IsGround(0);
        _carried.Active = _badge.Object.Active = content.needsMerges;
        var middle = content.needsMerges ? BoardOfMerge : BoardOfOne;
        _board.CentreAt(middle.X, middle.Y);
        var plot = PointOf(RingType.Middle, content.needsMerges ? Sector : NextSector);
        _plant.CentreAt(plot.X, plot.Y);
        _sparks.CentreAt(plot.X, plot.Y - 80);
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

    private static Image Badge() => Ui.Image($"ui/level-{LevelBefore}").Size(64).CentreAt(84, -20);

    private SceneObject CreateBoard()
    {
        var slots = new SceneObject("Slots");
        slots.Transform.LocalScale = new(1, BoardShape.Flatness);
        foreach (var ring in (RingType[])[RingType.Inner, RingType.Middle])
        {
            for (var sector = 0; sector < BoardShape.Sectors; sector++)
            {
                var ground = ring == RingType.Middle && sector == NextSector
                    ? _ground
                    : new Sprite { Picture = Art.Get($"board/slot-{ring}-normal".ToLowerInvariant()) };
                var slot = ground.Put();
                slot.Transform.LocalRotation = BoardShape.SectorAngle(sector) - 90;
                slots.With(slot);
            }
        }

        _ground.Object.With(_reach.Put());
        return new Sprite { Picture = Art.Get("board/disc-2") }.Put(scale: Zoom).With(slots);
    }

    private Vector2 PointOf(RingType ring, int sector)
    {
        var way = BoardShape.SlotPoint(ring, sector) * BoardShape.ArtUnits * Zoom;
        return (_content.needsMerges ? BoardOfMerge : BoardOfOne) + way with { Y = -way.Y };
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

        _steps.Object.Active = _content.pictures.Count > 1 && !IsGround(0);
    }

    // The hand merges one plant with the other, and what stands beside them changes.
    private void Play()
    {
        if (!_content.needsMerges)
        {
            this.After(SecondsPerPicture, Change).Unscaled();
            return;
        }

        // Each round begins with what has not opened yet.
        if (_shown == _content.pictures.Count - 1)
        {
            _shown = 0;
            ShowPicture();
        }

        _carried.Active = true;
        ShowLevel(LevelBefore);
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
        var point = Vector2.Lerp(PointOf(RingType.Inner, Sector), PointOf(RingType.Middle, Sector), way);
        _carried.CentreAt(point.X, point.Y);
        _reach.Object.Active = way > 0.5f && _content.pictures.Count > 1;
    }

    private void Merge()
    {
        _carried.Active = _reach.Object.Active = false;
        ShowLevel(LevelAfter);
        _sparks.Play();
        _plant.Transform.PunchScale(0.3f, 0.5f).Unscaled();
    }

    private void ShowLevel(int level)
    {
        _badge.Picture = MergeBadgeRepository.GetBadge(level);
        _level.Text = $"{level}";
    }

    private void Change()
    {
        _shown = (_shown + 1) % _content.pictures.Count;
        ShowPicture();
        _picture.Transform.KillTweens(complete: true);
        _picture.Transform.PunchScale(0.14f, 0.4f).Unscaled();
        if (!_content.needsMerges && _shown > 0)
            _plant.Transform.PunchScale(0.2f, 0.5f).Unscaled(); // it likes the new ground
        this.After(SecondsPerPicture, Play).Unscaled();
    }

    private void ShowPicture()
    {
        var picture = Art.Get(_content.pictures[_shown]);
        var isGround = IsGround(_shown);
        _ground.Picture = isGround ? picture : Art.Get(_content.needsMerges ? "board/slot-middle-blocked" : "board/slot-middle-normal");
        _picture.Object.Active = !isGround;
        _picture.Picture = picture;

        // Anything else is larger than a plot.
        _board.Active = _content.needsMerges || isGround || picture.Name.StartsWith("board/blocker-", StringComparison.Ordinal);
        var place = PointOf(RingType.Middle, NextSector);
        Fit(_picture, _board.Active ? LargeSize : 2 * LargeSize).CentreAt(place.X, place.Y - LargeSize / 5);
    }

    /// <summary>Whether a picture is the ground of a plot, on which a plant can stand.</summary>
    private bool IsGround(int picture) => _content.pictures[picture].StartsWith("board/slot-", StringComparison.Ordinal);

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
