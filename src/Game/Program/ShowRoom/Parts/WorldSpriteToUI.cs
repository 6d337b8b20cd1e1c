namespace Sproutmere;

/// <summary>Shows a picture of the world once more on the screen, right where it is: so it stands above what covers the world.</summary>
public sealed class WorldSpriteToUI(Sprite worldSprite) : Component
{
    protected override void OnLateUpdate()
    {
        var image = Object.Get<Image>();
        var (picture, camera) = (worldSprite.Picture, Loop.Display.Camera);
        (image.Picture, image.Fit) = (picture, PictureFit.Stretch);
        Rect.Pivot = picture.Pivot / picture.Size;
        Rect.Size = picture.Size * worldSprite.Transform.Scale * (camera?.Zoom ?? 1);
        Transform.Point = worldSprite.ScreenPoint;
        Transform.Rotation = worldSprite.Transform.Rotation - (camera?.Transform.Rotation ?? 0);
    }
}
