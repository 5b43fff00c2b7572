/*
 * Prepares the weapon offer from the rack's data on the entity, then passes that entity to the
 * inherited Open. One flag picks both the advert placement and the caption, so the two always
 * match.
 */
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>Offers the weapon of a rack on an island.</summary>
public sealed class UiWeaponRewardPresenter(Claims claims, ISceneController scenes) : UiRewardPresenterBase<UiWeaponReward>(claims, scenes)
{
    /// <param name="afterDeath">Whether it is offered because the hero has died.</param>
    public void Open(GameEntity entity, bool afterDeath)
    {
        SetAdPlacement(afterDeath ? "ad_rewarded_combat_buff_death" : "ad_rewarded_combat_buff_start");
        View.caption.Text = Translate(afterDeath ? "rack_after_fall" : "building_caption_BuildingWeaponRack");
        var rack = entity.RwWeapon.Data;
        View.icon.Picture = rack.WeaponData.Icon;
        // The cast drops the fraction instead of rounding, so 12.9 is shown as 12%.
        View.textAttackValue.Text = $"{(int)rack.attackIncrementPercent}%";
        View.textHealthValue.Text = $"{(int)rack.healthIncrementPercent}%";
        // Calls the inherited overload with one parameter, so this isn't recursion.
        Open(entity);
    }
}

public sealed class UiWeaponReward : UiRewardBase
{
    public required Label textAttackValue { get; init; }
    public required Label textHealthValue { get; init; }
}
