/*
 * Keeps an entity's OcWeaponTarget in Data, which is null until assigned.
 */
using Keepshore.Game.Battle;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(50)]
public sealed class WeaponTargetComponent : DataComponent<OcWeaponTarget>;
