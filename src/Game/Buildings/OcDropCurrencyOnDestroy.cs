using Keepshore.Game.Ecs.Components.World;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>Drops loot when the building falls.</summary>
public sealed class OcDropCurrencyOnDestroy : ObjectComponent<DropItemOnDestroyComponent>;
