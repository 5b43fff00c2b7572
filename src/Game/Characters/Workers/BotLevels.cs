using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters.Workers;

/// <summary>How hard a building's workers hit at its level.</summary>
public sealed class OcSetBotDamageFromBuildingLevel : Role<OcSetBotDamageFromBuildingLevel, SetBotDamageFromBuildingLevelComponent>;

[Game(40)]
public sealed class SetBotDamageFromBuildingLevelComponent : DataComponent<OcSetBotDamageFromBuildingLevel>;

/// <summary>Which resources a building's workers may gather at its level.</summary>
public sealed class OcSetBotAllowedResourcesFromBuildingLevel : Role<OcSetBotAllowedResourcesFromBuildingLevel, SetBotAllowedResourcesFromBuildingLevelComponent>;

[Game(39)]
public sealed class SetBotAllowedResourcesFromBuildingLevelComponent : DataComponent<OcSetBotAllowedResourcesFromBuildingLevel>;

/// <summary>How much a building's customers buy at its level.</summary>
public sealed class OcSetBotPurchaseMultFromBuildingLevel : Role<OcSetBotPurchaseMultFromBuildingLevel, SetBotPurchaseMultFromBuildingLevelComponent>;

[Game(41)]
public sealed class SetBotPurchaseMultFromBuildingLevelComponent : DataComponent<OcSetBotPurchaseMultFromBuildingLevel>;
