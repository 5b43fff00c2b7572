/*
 * Ties an OcWeaponSelector to its game entity, as component 9.
 */
using Keepshore.Game.Battle;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(9)]
public sealed class BuildingWeaponSelectorComponent : DataComponent<OcWeaponSelector>;
