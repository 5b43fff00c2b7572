using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Exchange;

/// <summary>The building where goods are sold off.</summary>
public sealed class OcResourcesDispose : Role<OcResourcesDispose, ResourcesDisposeComponent>;

[Game(34)]
public sealed class ResourcesDisposeComponent : DataComponent<OcResourcesDispose>;
