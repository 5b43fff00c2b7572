/*
 * Offers an entity's OcRwChest to systems as strongly typed Data.
 */
using Keepshore.Game.Monetization;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(37)]
public sealed class RwChestComponent : DataComponent<OcRwChest>;
