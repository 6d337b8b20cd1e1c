namespace Sproutmere.Pinball;

/// <summary>Leads from the first board to the second.</summary>
public sealed class ConveyorButton : Component
{
    private readonly BaseButton _button = Ui.CreamButton(Ui.Image("pinball/crate"));
    private readonly Badge _badge = Ui.Badge();
    private PinballManager _pinball;
    private BallManager _balls;
    private GameManager _gameManager;

    public static ConveyorButton Template() =>
        Ui.View<ConveyorButton>(view => Ui.Area(view._button.With(view._badge.At(top: -16, right: -16))).Size(99, 106));

    public void Construct(PinballManager pinball, BallManager balls, GameManager gameManager) =>
        (_pinball, _balls, _gameManager) = (pinball, balls, gameManager);

    protected override void OnCreated()
    {
        _button.Clicked += () =>
        {
            _pinball.FirstMultiplier = _balls.CurrentMultiplier;
            _gameManager.LoadScene(Scenes.PinballConveyorScene);
        };
        _badge.IsOn = _pinball.HasConveyorRun;
    }
}
