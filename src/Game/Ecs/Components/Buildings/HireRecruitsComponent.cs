/*
 * Ties an entity to its OcHireRecruits; Data is null until assigned.
 */
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(17)]
public sealed class HireRecruitsComponent : DataComponent<OcHireRecruits>;
