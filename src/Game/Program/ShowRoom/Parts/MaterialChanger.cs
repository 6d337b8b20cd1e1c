namespace TobHelper;

/// <summary>Gives some things of the world another picture and the sky another light, and takes both back.</summary>
public sealed class MaterialChanger
{
    public List<MaterialChangerValue> Values { get; init; } = [];

    public Color DefaultSkybox { get; init; }
    public Color ChangeSkybox { get; init; }

    public void ChangeMaterial()
    {
        SkyboxChanger.Change(ChangeSkybox);
        foreach (var value in Values)
            value.Renderer.Picture = value.ChangeMaterial;
    }

    public void DefaultMaterial()
    {
        SkyboxChanger.Change(DefaultSkybox);
        foreach (var value in Values)
            value.Renderer.Picture = value.DefaultMaterial;
    }
}

public sealed record MaterialChangerValue(Sprite Renderer, Picture DefaultMaterial, Picture ChangeMaterial);
