using System.Numerics;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Progression;
using Keepshore.Game.Progression.Rewards;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>What one kind of chest holds, and how often it comes.</summary>
public interface IRwChestHandler
{
    EFeatureUnlockType FeatureType { get; }

    /// <summary>Seconds for which it stands there.</summary>
    int Stay { get; }

    /// <summary>Seconds from one to the next.</summary>
    int Pause { get; }

    /// <summary>It holds something that the player does not have just now.</summary>
    bool IsUseful { get; }

    /// <summary>There the player makes up his mind.</summary>
    IRewardWindow Window { get; }

    /// <summary>It stands there from now on.</summary>
    void OnActive();

    void OpenView(GameEntity chest);

    void Give(OcRwChest chest);
}

/// <summary>Something of the default currency, the more the higher the player's level.</summary>
public sealed class StandardRwChestHandler(Lazy<UiChestRewardPresenter> window, IRewardProvider rewards, ICurrencyController purse, Claims claims, GameConfig config) : IRwChestHandler
{
    private const string AD_PLACEMENT = "ad_rewarded_chest";

    private const int MostPieces = 10;

    private static readonly Vector3 LootSpawnOffset = new(0, 1, 0);

    public EFeatureUnlockType FeatureType => EFeatureUnlockType.RwChest;

    public int Stay => config.GetAdConfigData().RwChestDisappearTime;

    public int Pause => config.GetAdConfigData().RwChestCooldownTime;

    public bool IsUseful => true;

    public IRewardWindow Window => window.Value;

    public void OnActive() => claims.TellSeen(AD_PLACEMENT, rewards.GetDefaultReward()?.Id ?? "none");

    public void OpenView(GameEntity chest)
    {
        if (rewards.GetDefaultReward() is not { } reward || config.GetRwChestData().RwChestsTableData is not [var look, ..])
            return;
        reward.SetAmount(rewards.GetForTicket(config, reward.Id, config.GetAdConfigData().RwChestMultiplier));
        window.Value.Open(chest, AD_PLACEMENT, new UiOfferDataChest(reward, look.Caption, config.GetIcon(look.Icon)));
    }

    public void Give(OcRwChest chest)
    {
        var (reward, place) = (window.Value.Offer!.Reward, chest.Transform.Position + LootSpawnOffset);
        if (config.GetRwChestData().RwChestsTableData[0].DropOnTheGround)
            purse.DropLootInGround(reward, place, shouldStack: false, MostPieces, null, 1);
        else
            purse.PlayerMainAddCurrency(reward, place);
    }
}

/// <summary>Quick hands: the hero's tools take more for a while.</summary>
public sealed class HarvestBoostRwChestHandler(Lazy<UiRwChestHarvestBoostPresenter> window, IBuffService buffs, GameConfig config) : IRwChestHandler
{
    public EFeatureUnlockType FeatureType => EFeatureUnlockType.RwChestHarvestBoost;

    public int Stay => config.GetAdConfigData().RWChestHarvestBoostDisappearTime;

    public int Pause => config.GetAdConfigData().RWChestHarvestBoostCooldownTime;

    public bool IsUseful => !buffs.HasEffect(EBuffType.IncreaseObjectDamage);

    public IRewardWindow Window => window.Value;

    public void OnActive()
    {
    }

    public void OpenView(GameEntity chest) => window.Value.Open(chest);

    public void Give(OcRwChest chest) => buffs.AddEffect(EBuffType.IncreaseObjectDamage);
}
