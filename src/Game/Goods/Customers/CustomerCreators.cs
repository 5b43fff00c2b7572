/*
 * Two kinds of customer are set up here, and they differ in how they shop: one is given only trade
 * tents, the other gets counters to buy at and separate cashiers to pay at. Each creator picks the
 * characters wanted at a level from its own level table. Its SetUp then gives a bot its home and
 * the buildings looked up from the configured ids.
 */
using Keepshore.Game.Characters;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Trade;
using Keepshore.Game.Goods.Workers;

namespace Keepshore.Game.Goods.Customers;

/// <summary>Creates customers of the trade tents.</summary>
public sealed class OcProductionTraderBot(params IReadOnlyList<CharacterSpawnLevelData> levels)
    : BotCreator<OcProductionTraderBot, ProductionTraderBotComponent>
{
    /// <summary>Ids of the buildings where they buy.</summary>
    public IReadOnlyList<string> TradeTents { get; init; } = [];

    /// <summary>
    /// The table is the creator's own constructor argument, so each creator can have different
    /// customers at the same level.
    /// </summary>
    protected override IReadOnlyList<CharacterSpawnData> GetWanted(int level) => CharacterSpawnLevelData.At(levels, level);

    /// <summary>
    /// The bot's entity must have a CharacterTrader, since its Data takes the home and the tents.
    /// TradeTents is empty unless it is set, and then Find gets no ids.
    /// </summary>
    protected override void SetUp(CharacterView bot, SceneObject spawnPoint)
        => bot.Entity.CharacterTrader.Data.SetData(spawnPoint, Find<OcTradeTent>(TradeTents));
}

[Game(29)]
public sealed class ProductionTraderBotComponent : DataComponent<OcProductionTraderBot>;

/// <summary>Creates customers of the counters.</summary>
public sealed class OcProductionCounterTraderBot(params IReadOnlyList<CharacterSpawnLevelData> levels)
    : BotCreator<OcProductionCounterTraderBot, ProductionCounterTraderBotComponent>
{
    /// <summary>Ids of the buildings where they buy.</summary>
    public IReadOnlyList<string> Counters { get; init; } = [];

    /// <summary>Ids of the buildings where they pay.</summary>
    public IReadOnlyList<string> Cashiers { get; init; } = [];

    protected override IReadOnlyList<CharacterSpawnData> GetWanted(int level) => CharacterSpawnLevelData.At(levels, level);

    /// <summary>
    /// Both lists are looked up separately, so a building's id must be in the list for the role it
    /// plays: Counters for OcCounter, Cashiers for OcCashier.
    /// </summary>
    protected override void SetUp(CharacterView bot, SceneObject spawnPoint)
        => bot.Entity.CharacterCounterTrader.Data.SetData(spawnPoint, Find<OcCounter>(Counters), Find<OcCashier>(Cashiers));
}

[Game(24)]
public sealed class ProductionCounterTraderBotComponent : DataComponent<OcProductionCounterTraderBot>;
