using Keepshore.Game.Ecs.Components.World;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>Rewards the player when the building falls.</summary>
public sealed class OcGiveItemOnDestroy : ObjectComponent<GiveItemOnDestroyComponent>;
