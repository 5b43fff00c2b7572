/*
 * Declares the role of the exchange building and its component, which name each other as type
 * arguments.
 */
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Exchange;

/// <summary>The building where goods are exchanged.</summary>
public sealed class OcResourceExchanger : Role<OcResourceExchanger, ResourceExchangerComponent>;

[Game(31)]
public sealed class ResourceExchangerComponent : DataComponent<OcResourceExchanger>;
