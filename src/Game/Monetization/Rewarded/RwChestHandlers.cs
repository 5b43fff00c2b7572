using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>Contents and timing of one kind of chest.</summary>
public interface IRwChestHandler
{
    EFeatureUnlockType FeatureType { get; }

    /// <summary>Time for which a chest stays, in seconds.</summary>
    int Stay { get; }

    /// <summary>Time between two chests, in seconds.</summary>
    int Pause { get; }

    /// <summary>False while the player already has the effect of the contents, or would gain nothing by it.</summary>
    bool IsUseful { get; }

    /// <summary>The window that offers the contents.</summary>
    IRewardWindow Window { get; }

    /// <summary>Called when a chest appears.</summary>
    void OnActive(OcRwChest chest);

    void OpenView(GameEntity chest);

    void Give(OcRwChest chest);
}

/// <summary>A chest with the default currency, in an amount that grows with the player's level.</summary>
public sealed class StandardRwChestHandler(
    Lazy<UiChestRewardPresenter> window, IRewardProvider rewards, ICurrencyController purse, Claims claims, GameConfig config) : IRwChestHandler
{
    private const string AD_PLACEMENT = "ad_rewarded_chest";

    private const int MaxPieces = 10;

    private static readonly Vector3 LootSpawnOffset = new(0, 1, 0);

    public EFeatureUnlockType FeatureType => EFeatureUnlockType.RwChest;
    public int Stay => config.GetAdConfigData().RwChestDisappearTime;
    public int Pause => config.GetAdConfigData().RwChestCooldownTime;
    public bool IsUseful => true;
    public IRewardWindow Window => window.Value;

    public void OnActive(OcRwChest chest)
    {
        if (rewards.GetDefaultReward() is { } reward)
            chest.Reward = rewards.ConvertToSmartReward(reward, config.GetAdConfigData().RwChestMultiplier, countMultiplier: 1);
        claims.ReportSeen(AD_PLACEMENT, chest.Reward?.Id ?? "none");
    }

    public void OpenView(GameEntity chest)
    {
        if (chest.RwChest.Data.Reward is { } reward && config.GetRwChestData().RwChestsTableData is [var look, ..])
            window.Value.Open(chest, AD_PLACEMENT, new UiOfferDataChest(reward, look.Caption, config.GetIcon(look.Icon)));
    }

    public void Give(OcRwChest chest)
    {
        var (reward, position) = (chest.Reward!, chest.Transform.Position + LootSpawnOffset);
        if (config.GetRwChestData().RwChestsTableData[0].DropOnTheGround)
            purse.DropPaidLoot(reward, position, MaxPieces, curveMult: 1);
        else
            purse.PlayerMainAddCurrency(reward, position, unitsPerPiece: (reward.Amount + MaxPieces - 1) / MaxPieces);
    }
}

/// <summary>A chest with a harvest boost: the hero's tools take more at each blow for a while.</summary>
public sealed class HarvestBoostRwChestHandler(
    Lazy<UiRwChestHarvestBoostPresenter> window, IBuffService buffs, ICharactersController characters, ICollectedResourceController resources,
    GameConfig config) : IRwChestHandler
{
    public EFeatureUnlockType FeatureType => EFeatureUnlockType.RwChestHarvestBoost;
    public int Stay => config.GetAdConfigData().RWChestHarvestBoostDisappearTime;
    public int Pause => config.GetAdConfigData().RWChestHarvestBoostCooldownTime;
    public bool IsUseful => !buffs.HasEffect(EBuffType.IncreaseObjectDamage) && WouldSpareBlows;
    public IRewardWindow Window => window.Value;

    /// <summary>With the best tools, the hero fells every tree with one blow.</summary>
    private bool WouldSpareBlows
    {
        get
        {
            var boost = config.GetConfigBuffsData().Get(EBuffType.IncreaseObjectDamage)!.GetVariables<IncreaseObjectDamageVariable>();
            return characters.PlayerMain is not { } hero || resources.WouldSpareBlows(hero, 1 + boost.damagePercent, boost.duration);
        }
    }

    public void OnActive(OcRwChest chest)
    {
    }

    public void OpenView(GameEntity chest) => window.Value.Open(chest);

    public void Give(OcRwChest chest) => buffs.AddEffect(EBuffType.IncreaseObjectDamage);
}
