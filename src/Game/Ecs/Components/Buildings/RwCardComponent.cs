/*
 * Offers an entity's OcRwCard to systems as strongly typed Data.
 */
using Keepshore.Game.Monetization;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(36)]
public sealed class RwCardComponent : DataComponent<OcRwCard>;
