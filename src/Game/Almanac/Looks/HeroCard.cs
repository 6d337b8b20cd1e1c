namespace Sproutmere;

/// <summary>The card of a hero or sprinkler with its signs: level, class, "new", and the cards needed for the next level.</summary>
public sealed class HeroCard : Component
{
    private const float Shadow = 0.85f; // over what is locked

    internal Image Frame;
    internal SceneObject Figure;
    internal Label NameText;
    internal Label AmountText;
    internal Image LevelSign;
    internal Label LevelText;
    internal Image ClassSign;
    internal SceneObject NewTag;
    internal BarFill Counter;
    internal SceneObject LockSign;
    internal Label CounterText;
    internal SceneObject Arrow;
    private Picture _frameOfRarity;
    private Picture _frameInColor;

    public Rarity Rarity
    {
        set
        {
            Frame.Picture = _frameInColor = _frameOfRarity = (_frameOfRarity ?? Frame.Picture).Of(value);
            LevelSign.Picture = LevelSign.Picture.Of(value);
        }
    }

    public int Level { set => LevelText.Number = value; }

    /// <summary>Null for sprinklers.</summary>
    public Picture ClassBadge
    {
        set
        {
            ClassSign.Picture = value;
            ClassSign.Object.Active = value != null;
        }
    }

    /// <summary>The small card leaves it out.</summary>
    public string Name { set => NameText?.Text = value; }

    /// <summary>How many cards it stands for: "x3".</summary>
    public string Amount { set => AmountText.Text = value; }

    /// <summary>The small card leaves this out too.</summary>
    public bool IsNew { set => NewTag?.Active = value; }

    /// <summary>Shows only a silhouette under a lock: the player doesn't have it yet.</summary>
    public bool IsLocked
    {
        set
        {
            _frameInColor ??= Frame.Picture;
            Frame.Picture = value ? Art.Get("icons/card/locked") : _frameInColor;
            LevelSign.Object.Active = ClassSign.Object.Active = Counter.Object.Active = !value;
            LockSign.Active = Figure.Get<Clip>().Enabled = value;
            NameText?.Alpha = value ? 0.8f : 1;
            foreach (var part in Figure.FindAll<IHasLook>())
                part.Look = part.Look with { Flash = TextStyle.InkColor.WithAlpha(value ? Shadow : 0) };
        }
    }

    /// <summary>How high a figure may be.</summary>
    public float FigureRoom => ((UiRect)Figure.Transform).Height;

    /// <summary>Shows how many cards the next level needs. With enough of them, the bar is green and an arrow appears.</summary>
    /// <param name="isLastLevel">There is no next level.</param>
    public void SetCards(int have, int needed, bool isLastLevel = false)
    {
        var isFull = have >= needed;
        Counter.SetFillSprite(Art.Get(isFull ? "ui/progress-green" : "ui/progress-blue"));
        Counter.SetFill(isFull ? 1 : (float)have / needed, animate: false);
        CounterText.Text = $"{have}/{needed}";
        Arrow.Active = isFull && !isLastLevel;
    }

    /// <summary>Something became better.</summary>
    public void Shine() => Frame.Glint(0.6f).Unscaled();

    /// <summary>Hides everything that belongs to the player's collection.</summary>
    public void ShowOnlyHero(bool withLevel = false)
    {
        LevelSign.Object.Active = withLevel;
        ClassSign.Object.Active = Counter.Object.Active = Arrow.Active = AmountText.Object.Active = false;
    }

    /// <summary>Puts a hero on the card, as large as it allows.</summary>
    public void SetHero(string character) => SetFigure(Ui.CardFigure(character, FigureRoom));

    /// <summary>The same in one of his looks, which may have a frame of its own. To be called after the rarity is set.</summary>
    public void SetHero(VariantInfo look)
    {
        SetHero(look.path);
        if ((NameText == null ? look.cardSmallOverride : look.cardBigOverride) is { Length: > 0 } frame)
            Frame.Picture = _frameInColor = Art.Get(frame);
    }

    /// <summary>Puts something on the card, with its foot on its place.</summary>
    public void SetFigure(SceneObject figure)
    {
        Figure.DestroyChildren();
        Figure.Add(figure.At(bottom: 0));
    }
}

partial class Ui
{
    /// <summary>A hero as he stands on cards: not all are equally tall.</summary>
    /// <param name="room">How high a figure may be.</param>
    public static Rig CardFigure(string character, float room) => Figure(character, MathF.Min(room, Cast.Get(character).Height * room / 237));

    /// <summary>A character beside a text. It has no weapon, which would lie over the words, and is smaller if it is wide.</summary>
    public static Rig FigureBesideText(string character, float width, float height)
    {
        var figure = Figure(character, height);
        figure.Show("weapon", false);
        figure.Transform.LocalScale *= MathF.Min(1, width / figure.Box.Width);
        return figure;
    }

    /// <summary>The large card, 240 x 310.</summary>
    public static HeroCard HeroCard() => View<HeroCard>(card => Area(
        card.Frame = Image("ui/card-common").At(bottom: 0),
        card.Figure = Area().Height(178).At(left: 8, right: 8, top: 26).Also(new Clip { Enabled = false }),
        card.NameText = Label("", TextStyle.Label with { Size = 34, SmallestSize = 18, Wrap = true }).Size(184, 60).CentreAt(120, 244),
        card.AmountText = Label("", 50).At(right: 18, top: 146),
        card.LevelSign = Image("icons/rarity/hex-common").Size(76).CentreAt(30, 32).With(card.LevelText = Label("", 40)),
        card.ClassSign = Image("icons/class/tank-badge").Size(62).CentreAt(212, 34),
        card.NewTag = NewTag().CentreAt(46, 186).Hidden(),
        card.Counter = Bar("blue", 46, card.CounterText = Label("", 30)).Width(188).At(left: 26, top: 281),
        card.Arrow = Image("icons/upgrade").Size(66).CentreAt(214, 298).Also(new UIHopAnimation()).Hidden(),
        card.LockSign = LockSign().Size(84).CentreAt(120, 136)).Size(240, 310));

    /// <summary>The small card of the deck, 176 x 182.</summary>
    public static HeroCard SlotCard() => View<HeroCard>(card => Area(
        card.Frame = Image("icons/rarity/square-common").Size(176, 182),
        card.Figure = Area().Height(142).At(left: 6, right: 6, top: 14).Also(new Clip { Enabled = false }),
        card.AmountText = Label("", 40).At(right: 12, top: 96),
        card.LevelSign = Image("icons/rarity/hex-common").Size(56).CentreAt(20, 22).With(card.LevelText = Label("", 30)),
        card.ClassSign = Image("icons/class/tank-badge").Size(46).CentreAt(158, 20),
        card.Counter = Bar("blue", 38, card.CounterText = Label("", 28)).Width(148).At(left: 14, top: 150),
        card.Arrow = Image("icons/upgrade").Size(56).CentreAt(164, 162).Also(new UIHopAnimation { Height = 30 }).Hidden(),
        card.LockSign = LockSign().Size(72).CentreAt(88, 88)).Size(176, 182));

    /// <summary>A place of the deck that waits for a card.</summary>
    public static BaseButton EmptySlot() => Press(new BaseButton(), "ui/slot-empty");

    /// <summary>The red tag on what the player has not looked at yet.</summary>
    public static LocalizedRichText NewTag()
    {
        var text = Label(LocalizationKey.new_tag).SetOptions(CaseStyle.UpperCase);
        text.Style = text.Style with { Size = 24, SmallestSize = 16 }; // the word is long in most languages
        return text.On("icons/ui/new-tag", new(12, 6, 20, 12)).Size(120, 60).Also(new UINewTagAnimation());
    }
}
