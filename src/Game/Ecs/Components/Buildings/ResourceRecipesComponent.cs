/*
 * Stores the reference to an entity's OcResourceRecipes, where systems can read it.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(32)]
public sealed class ResourceRecipesComponent : DataComponent<OcResourceRecipes>;
