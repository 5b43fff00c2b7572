/*
 * Offers an entity's OcRwBotHiring to systems as strongly typed Data.
 */
using Keepshore.Game.Monetization;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(35)]
public sealed class RwBotHiringComponent : DataComponent<OcRwBotHiring>;
