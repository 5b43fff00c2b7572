using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Goods.Piles;

/// <summary>Zone where the hero empties the stack on his back into the purse.</summary>
public sealed class CurrenciesDropTriggerZone(TriggerZone triggerZone) : Component
{
    public void Construct(ICharactersController charactersController)
    {
        triggerZone.OnActivate.Subscribe(_ => charactersController.PlayerMain?.DropLoot()).TiedTo(this);
        charactersController.OnStack.Where(_ => IsLive && triggerZone.IsActive).Subscribe(_ => charactersController.PlayerMain?.DropLoot()).TiedTo(this);
    }
}
