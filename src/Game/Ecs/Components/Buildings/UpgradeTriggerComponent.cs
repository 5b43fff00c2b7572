/*
 * Keeps an entity's OcUpgradeTrigger in Data, which is null until assigned.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(48)]
public sealed class UpgradeTriggerComponent : DataComponent<OcUpgradeTrigger>;
