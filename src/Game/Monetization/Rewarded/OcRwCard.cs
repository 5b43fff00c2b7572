using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>A cart with goods in return for a video.</summary>
public sealed class OcRwCard : Role<OcRwCard, RwCardComponent>;

[Game(36)]
public sealed class RwCardComponent : DataComponent<OcRwCard>;
