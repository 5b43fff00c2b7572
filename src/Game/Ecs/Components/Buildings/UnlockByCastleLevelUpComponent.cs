/*
 * Keeps an entity's OcUnlockByCastleLevelUp in Data; the unlocking happens elsewhere.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(46)]
public sealed class UnlockByCastleLevelUpComponent : DataComponent<OcUnlockByCastleLevelUp>;
