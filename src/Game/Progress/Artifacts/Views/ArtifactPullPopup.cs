using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Digs for artifacts from the page of the collection.</summary>
public sealed class ArtifactPullPopup : IPopup, IOnDemand
{
    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.ArtifactKey];

    public static SceneObject Template() => Ui.Popup<ArtifactPullPopup>(_ => [Ui.Title(artifact_section_title), ArtifactPullView.Template()]);
}
