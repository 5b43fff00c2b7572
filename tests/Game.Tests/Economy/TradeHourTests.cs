using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Workers;
using Keepshore.Game.Debug;
using Keepshore.Game.Economy.Trade;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Economy;

public sealed class TradeHourTests
{
    private const int Minutes = 60, Compared = 10;

    [Fact]
    public void TradeGoesOnAsItBegan()
    {
        using var game = new GameFixture(begin: PreparedGame.SecondChapter);
        game.Arrive();
        var tent = game.Get<IBuildingsProvider>().GetTradeTent()!.TradeTent.Data;
        var sales = new int[Minutes];
        int minute = 0;
        tent.OnPurchaseProcessComplete.Subscribe(_ => sales[minute]++);
        var customers = game.Get<ICharactersController>().Bots;
        for (; minute < Minutes; minute++)
        {
            var before = customers.Select(static bot => bot.Transform.Position).ToList();
            for (int part = 0; part < 6; part++)
            {
                // Others bring goods, and take the coins away.
                foreach (var good in tent.Goods)
                    tent.Stock.Add(good.Currency.Id, good.MaxCapacity);
                tent.CollectionZone.Stock.Take("RegularCoins", long.MaxValue);
                game.Wait(10);
            }
            Assert.All(before.Index(), was => Assert.True(customers[was.Index].Object.Get<Customer>() is null || customers[was.Index].Transform.Position != was.Item, $"{customers[was.Index].Object.Name} stands still in minute {minute}"));
        }
        Assert.InRange(sales[^Compared..].Sum(), .9 * sales[..Compared].Sum(), 1.1 * sales[..Compared].Sum());
        Assert.True(sales[0] > 5, string.Join(' ', sales));
    }
}
