using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// The way from a won level to the next one on the map. All other news waits for its end; whoever presses anything meanwhile has
/// arrived at once.
/// </summary>
public sealed class MapJourney : PassingPopup, IOnDemand
{
    private const float SignSeconds = 2.4f;

    private SceneObject _sign;
    private Label _world;
    private Label _name;
    private Particles _leftConfetti;
    private Particles _rightConfetti;
    private Sequence _way;

    protected override AudioType ShowSound => AudioType.JumpOnThePath;

    protected override bool TakesPress => false; // he wants to play on

    public static SceneObject Template() => Ui.Overlay<MapJourney>(journey =>
    [
        Ui.Area(
            (journey._leftConfetti = Ui.Effect("confetti")).CentreAt(60, 1960).Turn(-14),
            (journey._rightConfetti = Ui.Effect("confetti")).CentreAt(1020, 1960).Turn(14),
            journey._sign = Ui.Area(
                Ui.Ribbon(journey._world = Ui.Label("", 84), "blue", 840, 1.2f).CentreAt(0, 0),
                (journey._name = Ui.Label("", 56)).CentreAt(0, 110)).Size(0).CentreAt(540, 200).Hidden()), // over the title
    ]);

    /// <param name="way">What moves on the map.</param>
    public void Begin(Sequence way)
    {
        _way = way;
        _sign.Active = false;
        Show();
    }

    /// <summary>Greets the player in a new world, and ends the journey a moment later.</summary>
    public void Greet(string world, string name)
    {
        if (!Shown || IsLeaving)
            return; // he was in a hurry

        (_world.Text, _name.Text) = (world, name);
        _sign.Active = true;
        _sign.Transform.LocalScale = new(0, 1);
        _sign.Transform.ScaleTo(1, 0.45f).Ease(Ease.OutBack).Unscaled();
        _leftConfetti.Play();
        _rightConfetti.Play();
        AudioManager.Instance.PlaySound(AudioType.PvPLeaguePromote);
        this.After(SignSeconds, Arrive).Unscaled().WhileActive();
    }

    public void Arrive()
    {
        if (Shown)
            Hide();
    }

    protected override void OnHide() => _way.Complete();
}
