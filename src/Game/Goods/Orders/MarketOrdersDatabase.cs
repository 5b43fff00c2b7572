using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Goods.Orders;

/// <summary>Looks up the configuration of orders. Throws when an entry is missing.</summary>
public interface IMarketOrdersDatabase
{
    MarketOrdersConfigVo Config { get; }

    MarketOrdersSettings Settings { get; }

    /// <summary>Returns the possible sizes of a group's orders at a player level, with their probabilities.</summary>
    OrderGroupItemVo GetOrderGroupItem(int playerLevel, EOrderGroupType groupType);

    OrderGroupTypeSizeItemVo GetOrderSizeByNumber(EOrderGroupType groupType, int number);

    /// <summary>Returns the experience for a level. Levels beyond the table use the last entry.</summary>
    RewardExperienceVo GetRewardExperience(int playerLevel);

    OrderCurrencyInfoVo GetCurrency(string name);
}

/// <inheritdoc cref="IMarketOrdersDatabase"/>
public sealed class MarketOrdersDatabase(GameConfig gameConfig) : IMarketOrdersDatabase
{
    public MarketOrdersConfigVo Config => gameConfig.GetMarketOrdersData().config;
    public MarketOrdersSettings Settings => Config.settings;

    public OrderGroupItemVo GetOrderGroupItem(int playerLevel, EOrderGroupType groupType)
        => Config.orderByLevel.Reverse().Where(band => band.fromLevel <= playerLevel).SelectMany(static band => band.groups)
            .FirstOrDefault(group => group.type == groupType)
            ?? throw new KeyNotFoundException($"[{nameof(MarketOrdersDatabase)}] Cannot find group '{groupType}' for player level '{playerLevel}'");

    public OrderGroupTypeSizeItemVo GetOrderSizeByNumber(EOrderGroupType groupType, int number)
        => Config.orderGroupSizes.Where(group => group.type == groupType).SelectMany(static group => group.parameters)
            .FirstOrDefault(size => size.number == number)
            ?? throw new KeyNotFoundException($"[{nameof(MarketOrdersDatabase)}] Cannot find group '{groupType}' with number '{number}'");

    public RewardExperienceVo GetRewardExperience(int playerLevel) => Config.rewardExperiences[Math.Min(playerLevel, Config.rewardExperiences.Length) - 1];

    public OrderCurrencyInfoVo GetCurrency(string name)
        => Config.orderCurrencies.GetValueOrDefault(name)
            ?? throw new KeyNotFoundException($"[{nameof(MarketOrdersDatabase)}] Cannot find currency with name: {name}");
}
