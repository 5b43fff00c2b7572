using Keepshore.Engine.Assets;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>Sells help with the current goal for an advert or a ticket.</summary>
public sealed class MissionHelpSale(
    UiChestRewardPresenter resources, UiRwChestHarvestBoostPresenter boost, Claims claims, ICurrencyController purse, ICharactersController characters,
    IBuffService buffs, PoolController pools, AssetStore assets, TweenSystem tweens)
{
    /// <summary>Time from the end of the window until the goods fly to the purse, so that the player looks at the hero first, in seconds.</summary>
    private const float GoodsDelay = .5f;

    private const float EffectTime = 1;

    private const string AdPlacement = "ad_rewarded_ui_offer_get_currency", BoostPlacement = "ad_rewarded_ui_harvest_boost";

    /// <summary>Whether the player is deciding about an offer.</summary>
    public bool IsOpen => resources.IsShow() || boost.IsShow();

    /// <summary>Emits when the player has decided.</summary>
    public Observable<Unit> OnClose => resources.OnHide.Merge(boost.OnHide).AsUnitObservable();

    /// <summary>Emits what the player has paid for; null for a harvest boost.</summary>
    /// <param name="giver">Returns the entity for which the windows were opened.</param>
    public Observable<CurrencyAmount?> OnPaid(Func<GameEntity?> giver) => Observable.Merge(
        resources.OnReward.Where(entity => entity == giver() && resources.AdPlacement == AdPlacement).Select(CurrencyAmount? (_) => resources.Offer!.Reward),
        boost.OnReward.Where(entity => entity == giver()).Select(static CurrencyAmount? (_) => null));

    /// <summary>Sets the counter that is reported with each offer.</summary>
    public void SetCounter(Func<int> count)
    {
        foreach (string place in (string[])[AdPlacement, BoostPlacement])
            claims.SetCounter(place, count);
    }

    /// <param name="goods">Null for a harvest boost.</param>
    public void ReportSeen(UiOfferDataChest? goods)
    {
        if (goods is not null)
            claims.ReportSeen(AdPlacement, goods.Reward.Id);
        else
            claims.ReportSeen(BoostPlacement, "");
    }

    /// <inheritdoc cref="ReportSeen"/>
    public void ShowPayment(UiPaymentView sign, UiOfferDataChest? goods) => sign.Show(claims, goods is null ? BoostPlacement : AdPlacement);

    /// <inheritdoc cref="ReportSeen"/>
    public void Open(GameEntity giver, UiOfferDataChest? goods)
    {
        if (goods is not null)
        {
            resources.Open(giver, AdPlacement, goods);
            return;
        }
        if (!claims.HasTickets)
            claims.Report(BoostPlacement, EUiOfferAction.click, "");
        boost.Open(giver);
    }

    /// <param name="reward">Null for a harvest boost.</param>
    public void Give(CurrencyAmount? reward)
    {
        if (reward is not null)
        {
            GiveGoods(reward);
            return;
        }
        buffs.AddEffect(MissionHelp.Boost);
        claims.Report(BoostPlacement, EUiOfferAction.claim, "");
        claims.Report(BoostPlacement, EUiOfferAction.income, "");
    }

    private void GiveGoods(CurrencyAmount reward)
    {
        if (characters.PlayerMain is not { } hero)
        {
            purse.SpendGradualToResourcePanel(reward, default);
            return;
        }
        purse.Owe(reward);
        tweens.GameDelay(GoodsDelay, () =>
        {
            pools.SpawnSceneObject(assets.Load<ITemplate>("Effects/Claim"), hero.Object, EffectTime);
            // From here on, they are owed as a part of their flight.
            purse.Forget(reward);
            purse.SpendGradualToResourcePanel(reward, hero.Transform.Position);
        }).TiedTo(hero);
    }
}
