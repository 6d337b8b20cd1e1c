using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class PayButtonTests
{
    [Fact]
    public void AnOfferIsPaidOnceAndOnlyByWhoHasEnough()
    {
        using var game = new TestGame();
        var currencies = game.Service<CurrencyManager>();
        var button = Ui.PayButton(LocalizationKey.buy);
        var delivered = 0;
        game.Do(() =>
        {
            currencies.Save(CurrencyType.Gem, 50);
            game.Loop.Scene.Add(Ui.Canvas(CanvasOrder.Panels, button.Size(400, 144)));
        });

        Offer(gems: 20);
        game.Click(button);
        game.Click(button);
        Assert.Equal((30, 1), (currencies.Get(CurrencyType.Gem), delivered));

        Offer(gems: 40);
        game.Click(button);
        Assert.Equal((30, 1), (currencies.Get(CurrencyType.Gem), delivered));

        // Gems are offered on the spot. The refused offer still stands.
        var package = ShopSettings.OfTheGame.Gems.First(package => package.Product != InAppPurchaseProductType.None);
        game.RunSeconds(0.5f);
        game.ClickPrice(package.Product);
        game.RunSeconds(0.5f);
        game.ClickPrice(package.Product);
        game.RunSeconds(2);
        game.Click(LocalizationKey.tap_to_continue);
        game.RunSeconds(3);
        game.Click(button);
        Assert.Equal((30 + TestGame.Sum([.. package.Rewards, .. package.Bonus], CurrencyType.Gem) - 40, 2), (currencies.Get(CurrencyType.Gem), delivered));

        void Offer(float gems) => game.Do(() => button.Offer(new(CurrencyType.Gem, gems), default, () => delivered++));
    }
}
