namespace Sproutmere;

/// <summary>
/// The buttons at both sides of the map, from top to bottom. What is hidden takes no room; what finds none at the right stands at
/// the end of the left side.
/// </summary>
public sealed class MenuSides(MenuButton[] left, MenuButton[] right) : Component
{
    private const int MostButtons = 5; // of one side; more would reach the deck, so they shrink
    private const float FirstButton = 376; // from the upper edge of the screen, like all places to the middle of the button
    private const float Step = 172;
    private const float Margin = 89;
    private const float MoveSeconds = 0.25f;
    private const float SecondsBetweenButtons = 0.04f;

    private readonly Dictionary<MenuButton, Vector2> _places = [];
    private bool _isSeen;

    public static SceneObject Template(MenuButton[] left, MenuButton[] right) =>
        Ui.Area([.. left.Concat(right).Select(button => button.CentreAt(0, 0).Object)]).Also(new MenuSides(left, right));

    protected override void OnCreated()
    {
        foreach (var button in left.Concat(right))
            button.ShownChanged += Arrange;
    }

    protected override void OnStarted() => _isSeen = true;

    private void Arrange()
    {
        var atRight = right.Where(button => button.IsShown).ToArray();
        Arrange([.. left.Where(button => button.IsShown), .. atRight.Skip(MostButtons)], Margin);
        Arrange([.. atRight.Take(MostButtons)], Screen.Width - Margin);
        foreach (var button in left.Concat(right).Where(button => !button.IsShown))
            _places.Remove(button);
    }

    private void Arrange(MenuButton[] buttons, float x)
    {
        var scale = MathF.Min(1, (float)MostButtons / buttons.Length);
        for (var i = 0; i < buttons.Length; i++)
        {
            var (button, place) = (buttons[i], new Vector2(x, -FirstButton - i * Step * scale));
            button.Transform.LocalScale = new(scale);
            if (_places.TryGetValue(button, out var before) && before == place)
                continue;

            var rect = button.Rect;
            rect.KillTweens();
            if (!_places.ContainsKey(button))
            {
                var outside = new Vector2(x < Screen.Width / 2 ? -2 * Margin : 2 * Margin, 0);
                rect.AnchoredPosition = _isSeen ? place + outside : place; // the menu opens with all its buttons
            }

            rect.MoveAnchoredTo(place, MoveSeconds).Ease(Ease.OutCubic).Delay(i * SecondsBetweenButtons).Unscaled();
            _places[button] = place;
        }
    }
}
