using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Leads to a pass. In place of a name it shows how far the player is on his present step.</summary>
public abstract class PassShopButton : MenuButton
{
    private readonly Label _valueLabel = Ui.Label("", 24);
    private readonly Label _levelLabel = Ui.Label("", 28);
    private readonly BarFill _fill;

    protected PassShopButton(string icon) : base(icon, pass)
    {
        _fill = Ui.Bar("gold", 36, _valueLabel);
        Button.With(
            Ui.Image("icons/rarity/hex-legendary").Size(58).CentreAt(8, 8).With(_levelLabel),
            _fill.Width(128).CentreAt(64, 138)).Also(new UIBounceScaleAnimation());
    }

    protected SeasonPassManager Pass { get; set; }

    protected override bool IsOffered => Pass.IsActive();
    protected override bool HasNews => Pass.HasUnclaimedRewards();

    protected override void ShowWord(int unlockLevel)
    {
        var (progress, required) = (Pass.GetCurrentLevelXpProgress(), Pass.GetCurrentLevelXpRequired());
        _valueLabel.Text = $"{progress}/{required}";
        _levelLabel.Text = $"{Pass.GetCurrentLevel() + 1}";
        _fill.SetFill((float)progress / required, animate: false);
    }
}
