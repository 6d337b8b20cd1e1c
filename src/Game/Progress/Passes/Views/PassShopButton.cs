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
            _fill.Width(128).CentreAt(64, 138)).Also(new BattlePassShakeAnimation());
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

/// <summary>Squeezes the button, lets it wiggle, and leaves it alone for a while.</summary>
public sealed class BattlePassShakeAnimation : UIEffect
{
    private const float SqueezeSeconds = 0.25f;
    private const float WiggleDegrees = 10;
    private const float WiggleSeconds = 0.5f;
    private const float ShortestRest = 4;
    private const float LongestRest = 6;

    protected override IEnumerable<Tween> Play()
    {
        var shake = this.Sequence()
            .Append(Transform.ScaleTo(new Vector2(0.85f, 1), SqueezeSeconds).Ease(Ease.InOutBack))
            .Append(Transform.ScaleTo(1, SqueezeSeconds).Ease(Ease.InOutBack));
        foreach (var angle in new[] { WiggleDegrees, -WiggleDegrees, 0 })
            shake.Append(Transform.RotateTo(Rotation + angle, WiggleSeconds).Ease(Ease.InOutSine));
        yield return shake.Wait(Loop.Random.Range(ShortestRest, LongestRest)).Delay(1).Loops(-1);
    }
}
