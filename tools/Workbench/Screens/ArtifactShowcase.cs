using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class ArtifactShowcase : Showcase
{
    private static readonly ArtifactsRepository Rules = ArtifactsRepository.OfTheGame;

    public override IEnumerable<ScreenState> States =>
    [
        StateIn<ArtifactsContentView>(null, OpenPage),
        StateIn<ArtifactsContentView>("empty", game =>
        {
            game.Data.artifacts = new();
            OpenPage(game);
        }),
        State<ArtifactPullPopup>("waiting", game => game.Data.artifacts.lastFreePullTime = game.Loop.Clock.UtcNow),
        State<ArtifactPullPopup>("complete", game => game.Data.artifacts.saves =
            [.. Rules.Artifacts.Select(artifact => new ArtifactSave { artifactId = artifact.id, level = Rules.GetMaxLevel(artifact) })]),
        State<ArtifactPullAnimationPopup>(game =>
        {
            game.Loop.Scene.Popup<ArtifactPullAnimationPopup>().Show();
            game.RunSeconds(1.2f);
        }),
        State<ArtifactInfoPopup>(game => game.Loop.Scene.Popup<ArtifactInfoPopup>().Show(Rules.Get("brave-wool"))),
        State<ArtifactInfoPopup>("missing", game => game.Loop.Scene.Popup<ArtifactInfoPopup>().Show(Rules.Get("kept-sunrise"))),
        State<ArtifactInfoPopup>("best", game => game.Loop.Scene.Popup<ArtifactInfoPopup>().Show(Rules.Get("leaky-bucket"))),
        State<ArtifactInfoPopup>("upgrade", game =>
        {
            game.Loop.Scene.Popup<ArtifactInfoPopup>().Show(Rules.Get("brave-wool"));
            game.RunSeconds(0.5f);
            game.Click(LocalizationKey.upgrade);
            game.RunSeconds(0.3f);
        }),
        State<PopupRewardsClaimed>("artifacts", game =>
        {
            var found = game.Data.artifacts.saves;
            game.Service<RewardManager>().ClaimWithPopup(
                [.. found.Concat(found.Take(2)).Select(save => RewardData.FromText($"Artifact.{save.artifactId}"))], // a dig for ten
                rewardsToClaim: [], ResourceInfo.Undefined);
            game.RunSeconds(0.6f); // until the last one has popped up
        }),
        StateIn<ArtifactShopSectionView>(null, game => ShowSection(game, ArtifactShopSectionView.Template())),
        StateIn<RuneChestShopSectionView>(null, game => ShowSection(game, RuneChestShopSectionView.Template())),
    ];

    public override void Fill(Data data)
    {
        data.artifacts.totalPullCount = 20;
        data.artifacts.saves =
        [
            new() { artifactId = "leaky-bucket", level = 10, isNew = false },
            new() { artifactId = "lonely-welly", level = 3, duplicateProgress = 4, isNew = false },
            new() { artifactId = "big-button", level = 4, duplicateProgress = 2, isNew = false },
            new() { artifactId = "bent-pitchfork", level = 2, duplicateProgress = 1, isNew = false },
            new() { artifactId = "brave-wool", level = 2, duplicateProgress = 3, isNew = false },
            new() { artifactId = "garden-gnome", level = 3, duplicateProgress = 2, isNew = false },
            new() { artifactId = "justice-pan" },
            new() { artifactId = "golden-feather", duplicateProgress = 0, isNew = false },
        ];
    }

    /// <summary>As wide as the shop shows its sections.</summary>
    internal static void ShowSection(SilentGame game, SceneObject section)
    {
        game.Do(() => game.Loop.Scene.Add(Ui.Canvas(CanvasOrder.Panels, Ui.Scroll(Ui.Column(0, Align.Stretch, section)).At(32, 120, 32, 0))));
        game.RunSeconds(0.5f);
    }

    private static void OpenPage(SilentGame game) => RuneShowcase.OpenPage(game, TabContentType.Artifacts);
}
