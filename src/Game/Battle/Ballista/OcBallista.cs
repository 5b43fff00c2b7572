using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>A ballista that the player aims at enemy buildings.</summary>
public sealed class OcBallista : Role<OcBallista, BallistaComponent>;

[Game(0)]
public sealed class BallistaComponent : DataComponent<OcBallista>;
