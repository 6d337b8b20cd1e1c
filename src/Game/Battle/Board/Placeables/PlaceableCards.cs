namespace Sproutmere;

/// <summary>Shows on cards what can be placed. Heroes wear the skins that the player has chosen.</summary>
public sealed class PlaceableCards(SoldierManager soldierManager, SprinklerManager sprinklerManager)
{
    public ICardInfo GetInfo(PlaceableSettings settings) => settings.type == PlaceableType.Plant
        ? soldierManager.GetInfo(settings.soldierType)
        : sprinklerManager.GetInfo(settings.sprinklerType);

    public void Show(PlaceableSettings settings, HeroCard card)
    {
        card.Rarity = GetInfo(settings).rarity;
        card.Level = settings.type == PlaceableType.Plant
            ? soldierManager.GetLevel(settings.soldierType)
            : sprinklerManager.GetLevel(settings.sprinklerType);
        if (settings.type == PlaceableType.Plant)
            card.SetHero(soldierManager.GetVariantInfo(settings.soldierType));
        else
            card.SetFigure(CreateFigure(settings, card.FigureRoom));
    }

    /// <param name="room">How high it may be.</param>
    public SceneObject CreateFigure(PlaceableSettings settings, float room)
    {
        if (settings.type == PlaceableType.Plant)
            return Ui.CardFigure(soldierManager.GetVariantInfo(settings.soldierType).path, room);

        var picture = Ui.Image($"board/{settings.path}");
        var scale = MathF.Min(1, room / picture.Picture.Size.Y);
        return picture.Size(picture.Picture.Size.X * scale, picture.Picture.Size.Y * scale);
    }
}
