namespace Sproutmere;

/// <summary>
/// A popup that every scene can open, without having it in its list: <c>Scene.Popup&lt;RefillPopup&gt;().Show()</c>.
/// </summary>
public interface IOnDemand
{
    static abstract SceneObject Template();
}

public static class PopupExtension
{
    /// <summary>The popup of this scene, which is made when it is needed for the first time.</summary>
    public static T Popup<T>(this Scene scene) where T : IPopup, IOnDemand =>
        scene.Objects.Select(thing => thing.Get<T>()).FirstOrDefault(popup => popup != null) ?? scene.Add(T.Template()).Get<T>();
}
