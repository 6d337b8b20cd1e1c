namespace Sproutmere;

partial class Ui
{
    /// <summary>The counter of a currency, 64 high. A tap says what it is for. In scenes with a shop, a plus leads there.</summary>
    public static CurrencyLabel CurrencyLabel(CurrencyType type, bool hasShop = true)
    {
        var plus = hasShop ? PlusButton() : null;
        plus?.Also(new NavigatorCurrencyLabel(type, plus));
        return View<CurrencyLabel>(label =>
        {
            label.Type = type;
            label.ValueText = Label("0", 36).Also(new LanguageListener(label.ShowAgain));
            label.Icon = Image(IconOf(type)).Also(new Attractor());
            var counter = Counter(type, label.Icon, label.ValueText, plus);
            var currency = CurrencySettings.Of(type);
            return currency.Use == ""
                ? counter
                : counter.Also(new NameTag { Words = () => (LocalizationService.Get(currency.title), currency.Use) });
        });
    }

    /// <summary>Coins, or whatever the picture shows, that fly to a counter when they are told to.</summary>
    public static CoinParticleController CoinFlight(Picture picture, Attractor attractor)
    {
        var effect = Effect("flight");
        effect.Picture = picture;
        var controller = effect.Object.Add(new CoinParticleController(effect));
        controller.SetAttractor(attractor);
        return controller;
    }
}
