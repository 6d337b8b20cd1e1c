using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyRoll;

/// <summary>Sells dice of one kind when the player has run out of them.</summary>
public abstract class NeedMoreDicePopup(DiceType type) : IPopup
{
    private const int MostPacks = 3;
    private const float PackHeight = 380;

    private LocalizedRichText _title;
    private DiceManager _dice;

    protected internal override IReadOnlyList<Enum> Spotlights => [type];

    /// <summary>Opens the one for these dice.</summary>
    public static void Show(Scene scene, DiceType type)
    {
        if (type == DiceType.Golden)
            scene.Popup<NeedMoreDiceGoldenPopup>().Show();
        else
            scene.Popup<NeedMoreDiceDefaultPopup>().Show();
    }

    public void Construct(DiceManager dice) => _dice = dice;

    protected override void OnBeforeShow() =>
        _title.SetKey(_dice.GetDiceAmount(type) == 0 ? need_more_dice : type == DiceType.Golden ? golden_dice : dice).SetText();

    protected static SceneObject Template<T>() where T : NeedMoreDicePopup, new() => Ui.Popup<T>(popup =>
    [
        popup._title = Ui.Title(need_more_dice),
        Ui.Sentence(need_more_dice_info, 36),
        Ui.Row(26, [.. popup.Packs.Select(package =>
        {
            var card = ShopPackageView.UprightTemplate(package, typeof(T).Name, PackHeight);
            card.Taken += popup.Hide;
            return card.Object.Grow();
        })]),
    ]);

    private IEnumerable<ShopPackage> Packs => ShopSettings.OfTheGame.Dice
        .Where(package => package.Rewards.TrueForAll(reward => reward.dice.type == type)).Take(MostPacks);
}

public sealed class NeedMoreDiceDefaultPopup() : NeedMoreDicePopup(DiceType.Default), IOnDemand
{
    protected override string ScreenName => "popup_needmoredice_normal";

    public static SceneObject Template() => Template<NeedMoreDiceDefaultPopup>();
}

public sealed class NeedMoreDiceGoldenPopup() : NeedMoreDicePopup(DiceType.Golden), IOnDemand
{
    protected override string ScreenName => "popup_needmoredice_golden";

    public static SceneObject Template() => Template<NeedMoreDiceGoldenPopup>();
}
