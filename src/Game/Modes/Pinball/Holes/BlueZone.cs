namespace Sproutmere.Pinball;

/// <summary>Pays at once what stands on it: wheat, and perhaps something else.</summary>
public sealed class BlueZone : DeathZone
{
    private readonly Label _text = Ui.Label("", 54);
    private readonly SecondGiftView _secondGiftView = SecondGiftView.Template();

    protected override void Build() => this.With(_text.Put(0, TextHeight), _secondGiftView.Put(0, GiftHeight));

    protected override void Refresh(bool animate)
    {
        _text.Text = $"{BallManager.CurrentMultiplier * Data.amount}";
        _secondGiftView.Show(Data, BallManager.CurrentMultiplier);
        if (!animate)
            return;

        Punch(_text);
        Punch(_secondGiftView);
    }
}

/// <summary>The small second reward of a hole.</summary>
public sealed class SecondGiftView : Component
{
    private readonly Image _giftIcoSprite = Ui.Image("icons/pinball/egg").Size(34);
    private readonly Label _giftCountText = Ui.Label("", 30);

    public static SecondGiftView Template() => Ui.View<SecondGiftView>(view => Ui.Row(2, view._giftIcoSprite, view._giftCountText));

    public void Show(HoleRewardData data, int multiplier)
    {
        Object.Active = data.hasSecondaryReward;
        if (!data.hasSecondaryReward)
            return;

        _giftIcoSprite.Picture = PinballRewardManager.IconOf(data.secondaryType);
        _giftCountText.Text = $"x{multiplier * data.secondaryAmount}";
    }
}
