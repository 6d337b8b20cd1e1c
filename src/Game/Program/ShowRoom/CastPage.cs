namespace Sproutmere;

/// <summary>Characters: the files in content/art/rig put them together from parts and say how these move.</summary>
internal sealed class CastPage : TabContentUI
{
    private const float Scale = 0.68f; // of the characters as they were drawn
    private const float SecondsApart = 2.4f;

    private static readonly float[] Columns = [130, 335, 540, 745, 950];

    private static readonly string[] Everyone =
    [
        "carrot", "tomato", "corn", "broccoli", "garlic", "mushroom", "eggplant", "watermelon", "lemon", "pepper", "avocado",
        "asparagus", "pumpkin", "potato", "banana", "pitaya", "pineapple", "starfruit", "radish", "leek", "sunflower", "farmer",
        "granedier", "chicken", "sushi-chef", "zombie-broccoli", "customer", "cashier", "geisha", "sumo", "alien-mage", "red-ant",
    ];

    private readonly List<Rig> _performers = []; // the upper row

    public override TabContentType TabContentType => TabContentType.Undefined;

    public static CastPage Template() => Ui.View<CastPage>(page =>
    {
        var stage = Ui.Area(
            Ui.Image("board/field").Fill(),
            Exhibit.Heading("The cast"),
            Note("An Animator plays what it is told to.", 196),
            Note("A blow lands when its motion says so.", 568),
            Note("A Rig can be dressed, coloured and cut.", 906));

        string[] motions = ["idle", "walk", "attack", "special", "death"];
        for (var i = 0; i < motions.Length; i++)
        {
            var performer = Figure(Everyone[i], Columns[i], 476);
            performer.Object.Add(new Repeater(motions[i], SecondsApart));
            page._performers.Add(performer);
            stage.With(Name(motions[i], Columns[i], 504), performer);
        }

        stage.With(Duel("tomato", "farmer", 290), Duel("mushroom", "grocer", 790));
        stage.With([.. Looks()]);
        return stage.With(page.Choice());
    });

    private static IEnumerable<SceneObject> Looks()
    {
        (string Name, Action<Rig> Dress)[] looks =
        [
            ("Rank", rig => rig.Rank = 4),
            ("IsDiamond", rig => (rig.Rank, rig.IsDiamond) = (5, true)),
            ("Outline", rig => rig.Look = new() { Outline = Color.White }),
            ("Flash", rig => rig.Look = new() { Flash = TextStyle.InkColor.WithAlpha(0.85f) }),
            ("CutBelow", PutIntoTheGround),
        ];
        for (var i = 0; i < looks.Length; i++)
        {
            var rig = Figure(Everyone[i + 6], Columns[i], 1170);
            looks[i].Dress(rig);
            yield return rig;
            yield return Name(looks[i].Name, Columns[i], 1200);
        }
    }

    private static void PutIntoTheGround(Rig rig)
    {
        const float depth = 66;
        rig.CutBelow = depth;
        rig.Rect.AnchoredPosition -= new Vector2(0, depth * Scale);
    }

    private static SceneObject Duel(string hero, string foe, float x)
    {
        var (left, right) = (Figure(hero, x - 85, 822), Figure(foe, x + 85, 822));
        right.Transform.LocalScale *= new Vector2(-1, 1); // all characters are drawn looking to the right
        return Ui.Area(left, right).Also(new Duel(left, right));
    }

    private static Rig Figure(string character, float x, float y) =>
        Ui.Figure(character, Scale * Cast.Get(character).Height).CentreAt(x, y).Also(new Animator());

    private static Label Note(string text, float y) => Ui.Label(text, 34).CentreAt(540, y);

    private static Label Name(string text, float x, float y) => Ui.Pill(Ui.Label(text), 40).CentreAt(x, y);

    // A list that scrolls sideways. The chosen figure replaces the five above.
    private Column Choice()
    {
        var cards = Ui.Grid(Everyone.Length / 2, 10);
        foreach (var character in Everyone)
        {
            var card = Ui.Button("icons/rarity/square-common", Ui.Figure(character, 98).CentreAt(70, 118)).Size(140, 144);
            card.Clicked += () => _performers.ForEach(performer => performer.Character = Cast.Get(character));
            cards.With(card);
        }

        return Exhibit.Card("Everyone", "Choose who performs above.", Ui.ScrollSideways(cards).Height(298)).At(left: 24, right: 24, top: 1256);
    }
}

/// <summary>Plays a motion again and again, with a rest between.</summary>
internal sealed class Repeater(string motion, float secondsApart) : Component
{
    protected override void OnStarted()
    {
        var animator = Object.Get<Animator>();
        animator.IsMoving = motion == "walk";
        if (motion is not ("idle" or "walk"))
            this.Sequence().Append(() => animator.Play(motion)).Wait(secondsApart).Loops(-1).Delay(0.5f);
    }
}

/// <summary>Two characters who strike in turn, and flinch when they are struck.</summary>
internal sealed class Duel(Rig left, Rig right) : Component
{
    private const float SecondsApart = 0.9f;

    protected override void OnStarted()
    {
        Strike(left, right, delay: 0);
        Strike(right, left, SecondsApart);
    }

    private void Strike(Rig attacker, Rig victim, float delay)
    {
        var animator = attacker.Object.Get<Animator>();
        animator.HitReached += () =>
        {
            victim.Object.Get<Animator>().React("hurt");
            victim.FlashTo(Color.White, 0.06f).Loops(2, LoopType.Yoyo);
        };
        this.Sequence().Append(() => animator.Trigger("attack")).Wait(2 * SecondsApart).Delay(delay).Loops(-1);
    }
}
