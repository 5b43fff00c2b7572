using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>Offers a bot for a while in return for a video.</summary>
public sealed class OcRwBotHiring : Role<OcRwBotHiring, RwBotHiringComponent>;

[Game(35)]
public sealed class RwBotHiringComponent : DataComponent<OcRwBotHiring>;
