/*
 * Checks how the save document is written as JSON and read back. The tests build a document in
 * memory, write it with ToJson and, where reading matters, pass text as UTF-8 bytes to
 * GameDataConverter. Documents are compared by the text they write, so a value that reading lost
 * shows up as a difference between two strings.
 */
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;
using Xunit;

namespace Keepshore.Game.Tests.Data;

public sealed class GameDataVoTests
{
    private static readonly DateTime Noon = new(2024, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// The literals pin the order of the keys as well as the form of the defaults. A null
    /// ApplicationVersion is still written as null, whereas the two parts checked last leave no key
    /// at all.
    /// </summary>
    [Fact]
    public void ANewDocumentHasItsKeysInOrderAndOmitsMissingParts()
    {
        string text = new GameDataVo().ToJson();
        Assert.StartsWith("""{"ApplicationVersion":null,"UtcTime":"0001-01-01T00:00:00","LevelPlayerVirtual":0,""", text);
        Assert.Contains("""MissionProgress":{"MissionType":"","Progress":0.0}""", text);
        Assert.Contains("""MarketOrders":{"orderChainIndex":0,"generationOrderId":0,"freeDailyOrderRemoves":0,"todayUtc":0,"orders":[]"""
            + ""","rewardIndexes":[],"hasFirstInitOrder":false}""", text);
        Assert.DoesNotContain("MainPlayerUpgrades", text);
        Assert.DoesNotContain("MissionAnalyticsData", text);
    }

    [Fact]
    public void AWrittenDocumentIsReadBackUnchanged()
    {
        // The values are picked to be awkward: quotes, a line break and a letter outside ASCII, a
        // negative key, the largest long and half a second.
        var document = new GameDataVo
        {
            PlayerMainSkinName = "a \"b\"\né",
            MainPlayerUpgrades = [new UpgradeSequenceDto { Type = EUpgradeSequenceType.MaxStack, Level = 3, TimerStartDate = Noon }],
        };
        document.CompleteLevelStarsCount[-1] = 2;
        document.Currencies["Wood"] = long.MaxValue;
        document.CurrenciesAddTransaction["k"] = new CurrencyTransaction("Wood", 5, "g", Noon.AddSeconds(.5));
        document.BuffStates.Add(new BuffState { Type = EBuffType.IncreaseObjectDamage, Duration = .1f });
        document.BuffStates.Add(new BuffState());
        document.Offers.Add(new OfferStateVo { Id = "o", StartTimeS = 7 });
        document.LevelVo.CollectionStockZone["pile"] = [new CurrencyAmount(new CurrencyData { Id = "Grain" }, 4)];
        document.LevelVo.BuildZoneAccumulated["zone"] = new() { ["Wood"] = 12 };
        document.MarketOrders.orders.Add(new OrderFromBoard { Id = 3, ClaimDateTime = Noon, Requires = [new OrderCurrencyVo { Id = "Wood", Amount = 2 }] });

        string text = document.ToJson();
        var read = new GameDataConverter().FromBytes(System.Text.Encoding.UTF8.GetBytes(text))!;

        Assert.Equal(text, read.ToJson());
        Assert.Contains("""Offers":[{"id":"o","st":7}]""", text);
        Assert.Contains("""CreatedDateTime":"2024-05-01T12:00:00.5Z""", text);
        // The float .1f must come out as 0.1 and not as the longer number that widening it to
        // double would give. A buff without a duration keeps its key with null.
        Assert.Contains("""BuffStates":[{"Type":1,"Duration":0.1},{"Type":0,"Duration":null}]""", text);
        Assert.Equal(DateTimeKind.Utc, read.CurrenciesAddTransaction["k"].CreatedDateTime.Kind);
    }

    [Fact]
    public void MissingKeysKeepTheDefaultValues()
    {
        // A key that the document doesn't know is skipped, and an empty LevelVo leaves the
        // defaults of that part in place.
        byte[] file = """{"Unknown":1,"UtcTime":"0001-01-01T00:00:00","PlayerLevel":0,"LevelVo":{}}"""u8.ToArray();
        Assert.Equal(new GameDataVo().ToJson(), new GameDataConverter().FromBytes(file).ToJson());
    }
}
