using Keepshore.Engine.Objects;
using Keepshore.Game.Economy;
using Keepshore.Game.Inventory;

namespace Keepshore.Game.Ecs.World;

/// <summary>What the player gets when the object goes, and how he is told.</summary>
public sealed class GiveItemOnDestroyValues
{
    public ENotificationType notificationType;

    /// <summary>Where indicators start; at the object itself when there is none.</summary>
    public Transform? indicatorTransform;
    public float showWindowDelay;
    public List<CurrencyAmount> currencies = [];
    public List<ItemAmount> skins = [];
    public List<ItemAmount> items = [];
}
