using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Production;

/// <summary>Makes goods by recipes.</summary>
public sealed class OcResourceRecipes : Role<OcResourceRecipes, ResourceRecipesComponent>;

[Game(32)]
public sealed class ResourceRecipesComponent : DataComponent<OcResourceRecipes>;
