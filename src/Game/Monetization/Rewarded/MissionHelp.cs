using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>
/// Chooses the help that the player is offered for the current goal: an amount of a currency or good, or a harvest boost when a plot has to be cleared.
/// </summary>
public sealed class MissionHelp(
    GameConfig config, IMissionsController missions, IRewardProvider rewards, IBuffService buffs, AssetStore assets)
{
    internal const EBuffType Boost = EBuffType.IncreaseObjectDamage;

    private AdConfig Settings => config.GetAdConfigData();

    private bool WantsBoost
        => Settings is { RwUiOfferForceOnMission: true, RwUiHarvestBoostEnabled: true } && !buffs.HasEffect(Boost)
            && missions.CurrentMission is MissionUnlockBuildingByDestroyResourceX;

    /// <summary>Returns null when there is nothing to offer.</summary>
    public MissionHelpOffer? Choose()
        => WantsBoost
            ? new MissionHelpOffer(BuffVisualData.Of(assets, Boost)?.icon, Goods: null,
                config.GetConfigBuffsData().Get(Boost)!.GetVariables<IncreaseObjectDamageVariable>().Growth)
            : OfferGoods();

    /// <summary>Returns goods even if a harvest boost would help more.</summary>
    /// <inheritdoc cref="Choose"/>
    public MissionHelpOffer? OfferGoods() => ChooseGoods() is { } goods ? new MissionHelpOffer(goods.Reward.Currency?.icon, goods) : null;

    /// <summary>Returns what the goal needs if that can be offered, otherwise the default currency. The amount grows with the player.</summary>
    private UiOfferDataChest? ChooseGoods()
    {
        var table = config.GetRwUiOfferData();
        string currencyId = missions.CurrentMission?.GetRewardForUiOffer()?.Id ?? "";
        if (table.GetDataBySrCurrency(currencyId) is null)
            currencyId = Settings.RwUiOfferSmartModeDefaultCurrency;
        if (table.GetDataBySrCurrency(currencyId) is not { } look)
            return null;
        int amount = rewards.GetMultiple(currencyId, Settings.RwUiOfferMultiplier);
        return new UiOfferDataChest(new CurrencyAmount(config.GetCurrencyData(currencyId), amount), look.SRCaption, config.GetIcon(look.SRIcon));
    }
}

/// <summary>Help for the current goal, as a button shows it.</summary>
/// <param name="Goods">Null for a harvest boost.</param>
/// <param name="Growth">By how much a boost raises the harvest.</param>
public sealed record MissionHelpOffer(Picture? Icon, UiOfferDataChest? Goods, string Growth = "")
{
    /// <summary>The gain, as it is written in the present language.</summary>
    public string Text => Goods is null ? Growth : $"+{Goods.Reward.Amount.ToFormatNumber()}";
}
