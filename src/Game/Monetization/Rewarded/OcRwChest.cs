using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>A chest that opens in return for a video.</summary>
public sealed class OcRwChest : Role<OcRwChest, RwChestComponent>;

[Game(37)]
public sealed class RwChestComponent : DataComponent<OcRwChest>;
