namespace Sproutmere.Pinball;

/// <summary>Leads from the menu to the barn.</summary>
public sealed class PinballButton() : MenuButton("icons/pinball", LocalizationKey.pinball_title, GameFeature.Pinball)
{
    private PinballManager _pinball;
    private GameManager _gameManager;

    protected override float SecondsLeft => _pinball.GetButtonResetRemainingTime();

    public void Construct(PinballManager pinball, GameManager gameManager) => (_pinball, _gameManager) = (pinball, gameManager);

    protected override void Open() => _gameManager.StartLevel(GameMode.Pinball);
}
