using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>Three wheels, for whoever has diamonds and feels lucky. The fight goes on meanwhile.</summary>
public sealed class RoulettePopup : IPopup, IOnDemand
{
    internal static readonly Rarity[] Wheels = [Rarity.Rare, Rarity.Epic, Rarity.Legendary];

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.DefenseDiamond];

    public static SceneObject Template() => Ui.Popup<RoulettePopup>(_ =>
    [
        Ui.Title(roulette),
        Ui.Sentence(roulette_info, 34),
        Ui.Row(24, [.. Wheels.Select(RouletteView.Template)]),
    ]);
}
