namespace Sproutmere.Engine.Tests;

/// <summary>A popup as a game writes it: what it does above, what it looks like below.</summary>
public sealed class RewardsPopup : Component
{
    private Button _share;
    private Button _collect;

    public string Answer { get; private set; }

    public static RewardsPopup Template() => Ui.View<RewardsPopup>(popup => Ui.Popup("Rewards",
        Ui.Grid(columns: 3, spacing: 26,
            Ui.Card("Common", "tomato"), Ui.Card("Uncommon", "carrot"), Ui.Card("Rare", "garlic"),
            Ui.Card("Epic", "broccoli"), Ui.Card("Legendary", "corn"), Ui.Card("Mythical", "mushroom")),
        Ui.Hint("Tap a card to see what it can do."),
        Ui.Row(24,
            popup._share = Ui.Button("Share", "secondary").Grow(),
            popup._collect = Ui.Button("Collect", "primary").Grow())));

    protected override void OnCreated()
    {
        _share.Clicked += () => Answer = "shared";
        _collect.Clicked += () => Answer = "collected";
    }

    /// <summary>The words of this game, on top of those that every game has.</summary>
    private abstract class Ui : UiParts
    {
        public static SceneObject Popup(string title, params ReadOnlySpan<SceneObject> content) =>
            Column(24, Align.Stretch, content).Width(940).On("ui/popup", new(66, 146, 66, 66)).Solid().With(
                Ribbon(title).At(top: -70).Free(),
                Button("ui/close").At(top: -20, right: -22).Free());

        public static Button Button(string text, string color)
        {
            var button = Button($"ui/button-{color}", Label(text, 52).At(top: 30));
            button.GreyPicture = Art.Get("ui/button-disabled");
            return button;
        }

        public static SceneObject Hint(string text) => Row(0, Label(text, TextStyle.Sentence)).On("ui/panel-inset").Height(88);

        public static SceneObject Card(string rarity, string hero) => Scaled(1.058f, Area(
            Image($"ui/card-{rarity.ToLowerInvariant()}").At(bottom: 0),
            Figure(hero, MathF.Min(178, Cast.Get(hero).Height * 0.75f)).CentreAt(120, 204),
            Label(rarity, 32).Width(180).CentreAt(120, 244)).Size(240, 310));

        private static SceneObject Ribbon(string text) =>
            Scaled(1.1f, Image("ui/ribbon-red").Width(672)).With(Label(text, 60).At(top: 22));
    }
}
