/*
 * Puts the editor's scene together from the parts and installers of battles and boards, and adds
 * the preview, the view and a soldier pool.
 */
namespace Sproutmere;

/// <summary>Where designers make levels.</summary>
public static class LayoutEditorScene
{
    public static SceneTemplate Template() => new(
        "LayoutEditor",
        () => [.. CombatInstaller.Parts(), .. BoardInstaller.Parts(), new FieldPreview().Put(), LayoutEditorView.Template()],
        new CombatInstaller(new BattleRules()), new BoardInstaller(), new EditorInstaller());

    private sealed class EditorInstaller : IInstaller
    {
        public void Install(Bindings bindings) => bindings.Single<DefaultSoldierPool>();
    }
}
