using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>A weapon to try in return for a video.</summary>
public sealed class OcRwWeapon : Role<OcRwWeapon, RwWeaponComponent>;

[Game(38)]
public sealed class RwWeaponComponent : DataComponent<OcRwWeapon>;
