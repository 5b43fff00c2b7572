/*
 * Fires gains at the hero and reads the texts of the active indicators as game time passes, to
 * check how waiting gains are merged and queued.
 */
using System.Numerics;
using Keepshore.Game.Characters.Indicators;
using Xunit;

namespace Keepshore.Game.Tests.Economy;

public sealed class ItemIndicatorTests
{
    [Fact]
    public void WaitingGainsAreAddedUpAndShownInTurn()
    {
        using var game = new GameFixture();
        game.Arrive();
        var view = game.Get<ItemIndicatorsView>();
        string[] Seen() => [.. view.Indicators.GetActiveTemplates().Select(static item => item.TextAmount.Text)];

        foreach (var (id, amount) in ((string, long)[])[("RegularCoins", 1), ("RegularCoins", 2), ("Wood", 4), ("RegularCoins", 5)])
            game.Fire(SignalShowItemIndicator.Currency(game.MakeAmount(id, amount), game.Hero));
        Assert.Equal(["+1"], Seen());
        game.Wait(.35f);
        // The first coin is already on show, so only the waiting 2 and 5 merge into +7. That entry
        // keeps its place ahead of the wood, although the 5 came after it.
        Assert.Equal(["+1", "+7"], Seen());
        game.Wait(.3f);
        Assert.Equal(["+1", "+7", "+4"], Seen());
        game.Wait(2);
        Assert.Empty(Seen());

        // Only currencies, items and skins have an indicator.
        game.Fire(new SignalShowItemIndicator(EItemCategoryType.LootCollection, "LootFirst", 1, Vector3.Zero));
        Assert.Empty(Seen());
    }
}
