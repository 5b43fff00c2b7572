/*
 * Keeps an entity's OcUpgradeByCastleLevelUp in Data; the upgrading happens elsewhere.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(47)]
public sealed class UpgradeByCastleLevelUpComponent : DataComponent<OcUpgradeByCastleLevelUp>;
