/*
 * Fills the window that offers the harvest boost, then hands the entity to the base presenter,
 * which opens it. The duration and growth on the labels are read from the buff's config at each
 * opening, so the texts follow the table.
 */
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>Offers a harvest boost: the hero's tools take more at each blow for a while.</summary>
public sealed class UiRwChestHarvestBoostPresenter(Claims claims, ISceneController scenes, GameConfig config)
    : UiRewardPresenterBase<UiRwChestHarvestBoostView>(claims, scenes)
{
    private const string AD_PLACEMENT = "ad_rewarded_harvest_buff_start";

    protected override bool IsTravelLevelRequired => false;

    public override void Open(GameEntity entity)
    {
        SetAdPlacement(AD_PLACEMENT);
        // The buff must exist in the config, as the code has no branch for a missing one.
        var boost = config.GetConfigBuffsData().Get(EBuffType.IncreaseObjectDamage)!.GetVariables<IncreaseObjectDamageVariable>();
        View.timerText.Text = TimeUtils.ToHmsString((double)boost.duration);
        View.increaseValueText.Text = boost.Growth;
        // Runs last, when the placement and both labels are already set.
        base.Open(entity);
    }
}

public sealed class UiRwChestHarvestBoostView : UiRewardBase
{
    public required Label timerText { get; init; }
    public required Label increaseValueText { get; init; }
}
