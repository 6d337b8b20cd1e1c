using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The card of an artifact, with its level and the finds that its next upgrade needs. One that is still missing lies in the dark.</summary>
public sealed class ArtifactsItemView : Component
{
    private static readonly Color Dusk = Color.Parse("#9C88C4B8");

    internal BaseButton Button;
    internal SceneObject Card;
    internal Image Frame;
    internal Image Icon;
    internal Label LevelText;
    internal BarFill Progress;
    internal Label ProgressText;
    internal SceneObject ArrowLevel;
    internal SceneObject NewRibbon;
    internal Label Title;
    private ArtifactManager _manager;

    public event Action<ArtifactDefinition> OnCardClick;

    public ArtifactDefinition Definition { get; private set; }

    public void Construct(ArtifactManager manager) => _manager = manager;

    public void Bind(ArtifactDefinition definition)
    {
        Definition = definition;
        var save = _manager.GetSave(definition.id);
        Frame.Picture = Frame.Picture.Of(definition.rarity);
        Icon.Picture = definition.icon;
        Title.Text = LocalizationService.Get(definition.titleKey);
        Title.Alpha = save == null ? 0.6f : 1;
        LevelText.Text = LocalizationService.Get(level_short, save?.level ?? 1);
        NewRibbon.Active = save?.isNew == true;
        ShowProgress(save);
        foreach (var part in Card.FindAll<Image>())
            part.Flash = save == null ? Dusk : Color.Clear;
    }

    protected override void OnCreated() => Button.Clicked += () => OnCardClick?.Invoke(Definition);

    private void ShowProgress(ArtifactSave save)
    {
        var have = save?.duplicateProgress ?? 0;
        var needed = _manager.GetUpgrade(Definition)?.Cards;
        ArrowLevel.Active = _manager.HasEnoughDuplicates(Definition);
        Progress.SetFillSprite(Art.Get(needed == null ? "ui/progress-gold" : have >= needed ? "ui/progress-green" : "ui/progress-blue"));
        Progress.SetFill(needed == null ? 1 : (float)have / needed.Value, animate: false);
        ProgressText.Text = needed == null ? LocalizationService.Get(max, CaseStyle.TitleCase) : $"{have}/{needed}";
    }
}

partial class Ui
{
    /// <summary>The card of an artifact, 236 x 340.</summary>
    /// <param name="isOnDark">Its name is white.</param>
    public static ArtifactsItemView ArtifactCard(bool isOnDark = false) => View<ArtifactsItemView>(card =>
    {
        var name = isOnDark ? TextStyle.Label with { Size = 28 } : TextStyle.Sentence with { Size = 28 };
        return Area(
            Press(card.Button = new BaseButton(), "ui/rune-place", card.Card = Area(
                (card.Frame = Image("icons/rarity/frame-common")).Size(236, 263).CentreAt(118, 122),
                (card.Icon = Image("icons/artifact")).Size(146).CentreAt(118, 124),
                card.LevelText = Pill(Label(""), 42).At(left: 0, top: 8),
                (card.Progress = Bar("blue", 42, card.ProgressText = Label("", 28))).Width(176).At(left: 30, top: 214),
                card.ArrowLevel = Image("icons/upgrade").Size(60).CentreAt(206, 230).Also(new UIHopAnimation()),
                card.NewRibbon = NewTag().CentreAt(196, 76))).Size(236, 262).At(top: 0).With(
            (card.Title = Label("", name with { Stand = TextStand.Top, Wrap = true, LineSpacing = 0.85f, SmallestSize = 18 }))
                .At(left: 2, top: 262, right: 2, bottom: -78))).Size(236, 340);
    });
}
