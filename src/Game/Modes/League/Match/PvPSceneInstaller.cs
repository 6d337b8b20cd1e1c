using TobTutorial;

namespace Sproutmere;

/// <summary>Start here: a match of the league, which <see cref="PvPMatchController"/> leads.</summary>
public sealed class PvPSceneInstaller : IInstaller
{
    private static readonly BattleRules Rules = new()
    {
        PerksOf = GameMode.PvP,
        HasPerkAds = false,
        IsSaved = false,
        HeroesFallBack = false,
        HasOpponent = true,
        WaterSound = AudioType.PvPWaterLoop,
    };

    public static SceneEntry Entry => BattlePictures.SceneOf(() => new("PvP", Parts, new PvPSceneInstaller()));

    private static IEnumerable<SceneObject> Parts()
    {
        var (game, finish, fail) = (PvPGamePanel.Template(), PvPFinishPanel.Template(), PvPFailPanel.Template());
        return
        [
            .. CombatInstaller.Parts(),
            new SceneObject("Match").Also(new PvPDraft()).Also(new PvPMatchController()).Also(new PvPOpponentChatAI()),
            game, finish, fail,
            new PanelsController(
                new(GameState.Playing, game.Get<IPanel>()),
                new(GameState.Finish, finish.Get<IPanel>()),
                new(GameState.Fail, fail.Get<IPanel>())).Put(),
            PvPItemSelectionView.Template(),
            PvPComebackPerkPopup.Template(),
            .. BoardInstaller.Parts(),
            TutorialPanel.Template(),
            new PvPTutorialChain().Put(),
            .. SharedPopups.Templates(),
        ];
    }

    public void Install(Bindings bindings)
    {
        bindings.Install(new CombatInstaller(Rules with { FixedSpeed = PvPRepository.Read().gameSpeed }));
        bindings.Instance(PvPChatSettings.Read());
        bindings.Single<PvPOpponent>();
        bindings.Single<PvPSoldierPool>();
        bindings.Install(new BoardInstaller(), new PerkSystemSceneInstaller());
        bindings.Single<PvPMatchField>();
        bindings.Single<PvPModeAnalyticsListener>();
    }
}
