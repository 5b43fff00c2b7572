using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Production;

/// <summary>Makes one good from others.</summary>
public sealed class OcResourceConverter : Role<OcResourceConverter, ResourceConverterComponent>;

[Game(30)]
public sealed class ResourceConverterComponent : DataComponent<OcResourceConverter>;
