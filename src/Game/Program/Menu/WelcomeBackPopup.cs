using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Shows a player who was away for some days where to begin: all places of the menu in which something waits for him.</summary>
public sealed class WelcomeBackPopup : IPopup, IOnDemand
{
    private const int Columns = 3;
    private const int MostPlaces = 9;
    private const float Scale = 1.3f; // of the buttons on the map

    private Grid _places;

    public static SceneObject Template() => Ui.Popup<WelcomeBackPopup>(popup =>
    [
        Ui.Title(welcome_back),
        Ui.Sentence(welcome_back_info, 34),
        popup._places = Ui.Grid(Columns, 20),
    ], width: 800);

    public void Show(IEnumerable<MenuButton> places)
    {
        _places.Object.DestroyChildren();
        foreach (var place in places.Take(MostPlaces))
            _places.With(Ui.Scaled(Scale, Ui.Area(place.CreateShortcut(Hide).At(top: 0)).Size(160, 162))); // with the word below it
        Show();
    }
}
