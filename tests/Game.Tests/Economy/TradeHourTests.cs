/*
 * Runs a town for an hour of game time and checks that trade neither slows down nor leaves a
 * customer stuck. Every ten seconds the test refills the goods and empties the coin piles, so that
 * neither can hold up sales. Purchases at the tent and the cashier are counted by minute through
 * subscriptions that share the loop's counter. The counts of the first and last minutes are
 * compared at the end.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Workers;
using Keepshore.Game.Debug;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Economy.Trade;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Economy;

/// <summary>A town that trades by itself for an hour. Somebody brings goods and takes the coins away.</summary>
public sealed class TradeHourTests : IDisposable
{
    private const int Minutes = 60, Compared = 10;

    private readonly GameFixture _game = new(begin: PreparedGame.SecondChapter);

    [Fact]
    public void TheLastMinutesSellAsMuchAsTheFirst()
    {
        _game.Arrive();
        _game.Get<IPlayerService>().Player.SetLevel(12);
        foreach (string id in (string[])["BuildingGateNorth", "BuildingHouse2", "BuildingCounter", "BuildingCashier"])
            Find(id).LevelUp(id == "BuildingHouse2" ? 4 : 1);
        var (tent, counter, cashier) = (Find("BuildingTradeTent").Entity.TradeTent.Data, Find("BuildingCounter").Entity.Counter.Data, Find("BuildingCashier").Entity.Cashier.Data);
        var (atTent, atCashier, minute) = (new int[Minutes], new int[Minutes], 0);
        // Both handlers read the shared minute when a sale happens, so sales during the wait
        // before the loop count towards minute 0. After the loop it is 60, past the end of the
        // arrays, so no game time may pass then.
        tent.OnPurchaseProcessComplete.Subscribe(_ => atTent[minute]++);
        cashier.OnPurchaseProcessComplete.Subscribe(_ => atCashier[minute]++);
        _game.Wait(20);
        for (; minute < Minutes; minute++)
        {
            // Holds whoever hasn't been seen away from his place at the start of this minute. One
            // who arrives later isn't checked until the next.
            var still = Customers().ToDictionary(static customer => customer, static customer => customer.Transform.Position);
            for (int part = 0; part < 6; part++)
            {
                foreach (var market in (CurrencyGroupBuilding[])[tent, counter])
                {
                    foreach (var good in market.Goods)
                        market.Stock.Add(good.Currency.Id, good.MaxCapacity);
                }
                foreach (var pile in (OcCollectionZone[])[tent.CollectionZone, cashier.CollectionZone])
                    pile.Stock.Take("RegularCoins", long.MaxValue);
                _game.Wait(10);
                // Removing entries here is allowed, since the loop runs over the bots and only
                // looks them up in the dictionary.
                foreach (var customer in Customers().Where(customer => still.TryGetValue(customer, out var place) && place != customer.Transform.Position))
                    still.Remove(customer);
            }
            Assert.Empty(still);
        }
        Assert.Equal(5 + 5, Customers().Count());
        AssertSteady(atTent, least: 8);
        AssertSteady(atCashier, least: 4);

        // Whoever holds a place anywhere knows of it.
        foreach (var queue in (CharacterFormation[])[tent.LevelData[0].CharacterFormation, cashier.LevelData[0].CharacterFormation])
            Assert.All(queue.Characters, character => Assert.Equal(queue, character.Object.Require<Customer>().UsedCharacterFormation));
        Assert.True(counter.BotsPoints.Characters.Count <= 5);
    }

    public void Dispose() => _game.Dispose();

    private static void AssertSteady(int[] sales, int least)
    {
        // With least = 8, the first ten minutes need 80 sales. If they have just that, the last
        // ten must have 72 to 88, so a marked rise fails too.
        int first = sales[..Compared].Sum();
        Assert.True(first >= least * Compared, string.Join(' ', sales));
        Assert.InRange(sales[^Compared..].Sum(), .9 * first, 1.1 * first);
    }

    private BuildingView Find(string id) => _game.Get<IBuildingsProvider>().GetBuildingViewById(id)!;

    /// <summary>
    /// Evaluated anew at each use, so it reflects the bots of that moment. OfType drops the nulls
    /// of bots that aren't customers.
    /// </summary>
    private IEnumerable<Customer> Customers() => _game.Get<ICharactersController>().Bots.Select(static bot => bot.Object.Get<Customer>()).OfType<Customer>();
}
