using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters.Workers;

/// <summary>Brings workers who gather resources.</summary>
public sealed class OcProductionResourcesBot : Role<OcProductionResourcesBot, ProductionResourcesBotComponent>;

[Game(26)]
public sealed class ProductionResourcesBotComponent : DataComponent<OcProductionResourcesBot>;

/// <summary>Brings workers who carry goods from pile to market.</summary>
public sealed class OcProductionTransporterBot : Role<OcProductionTransporterBot, ProductionResourcesTransportBotComponent>;

[Game(27)]
public sealed class ProductionResourcesTransportBotComponent : DataComponent<OcProductionTransporterBot>;

/// <summary>Brings sellers to tents and cashiers.</summary>
public sealed class OcProductionSellerBot : Role<OcProductionSellerBot, ProductionSellerBotComponent>;

[Game(28)]
public sealed class ProductionSellerBotComponent : DataComponent<OcProductionSellerBot>;

/// <summary>Brings customers to the trade tents.</summary>
public sealed class OcProductionTraderBot : Role<OcProductionTraderBot, ProductionTraderBotComponent>;

[Game(29)]
public sealed class ProductionTraderBotComponent : DataComponent<OcProductionTraderBot>;

/// <summary>Brings customers to the counters.</summary>
public sealed class OcProductionCounterTraderBot : Role<OcProductionCounterTraderBot, ProductionCounterTraderBotComponent>;

[Game(24)]
public sealed class ProductionCounterTraderBotComponent : DataComponent<OcProductionCounterTraderBot>;
