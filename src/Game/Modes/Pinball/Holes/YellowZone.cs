namespace Sproutmere.Pinball;

/// <summary>Has a surprise for each ball, which the player sees at the end of the round.</summary>
public sealed class YellowZone : DeathZone
{
    private readonly Label _text = Ui.Label("", 34);
    private readonly SecondGiftView _secondGiftView = SecondGiftView.Template();

    protected override void Build() => this.With(_text.Put(0, GiftHeight), _secondGiftView.Put(0, SecondGiftHeight));

    protected override void Refresh(bool animate)
    {
        _text.Text = $"x{BallManager.CurrentMultiplier * Data.amount}";
        _secondGiftView.Show(Data, BallManager.CurrentMultiplier);
        if (!animate)
            return;

        Punch(_text);
        Punch(_secondGiftView);
    }
}
