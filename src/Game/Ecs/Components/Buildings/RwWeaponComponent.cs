/*
 * Offers an entity's OcRwWeapon to systems as strongly typed Data.
 */
using Keepshore.Game.Monetization;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(38)]
public sealed class RwWeaponComponent : DataComponent<OcRwWeapon>;
