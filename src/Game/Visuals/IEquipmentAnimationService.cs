namespace Keepshore.Game.Visuals;

/// <summary>Shows the hero putting on what he got.</summary>
public interface IEquipmentAnimationService
{
    void PlayWeaponEquip(string itemId);
}
