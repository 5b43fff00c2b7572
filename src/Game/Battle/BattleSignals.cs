using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Attacks;

namespace Keepshore.Game.Battle;

/// <summary>Fired with a win once per level, and without one each time the hero dies. He returns, so the battle goes on.</summary>
public readonly record struct SignalBattleComplete(bool IsWin);

/// <summary>All soldiers of the player have fallen. Fired for the last one, and for the hero when he dies after them.</summary>
public readonly record struct SignalPlayersSoldiersOver;

/// <summary>Part of the game's list of signals, but neither fired nor received.</summary>
public readonly record struct SignalHpLeaderLimit(bool IsCriticalDamage);

public readonly record struct SignalShowMultiplyDamageIndicator(HitData HitData, Vector3 WorldPosition);

public readonly record struct SignalShowSingleDamageIndicator(DamageData DamageData, Vector3 WorldPosition);

public readonly record struct SignalShowRepairIndicator(Vector3 WorldPosition, SceneObject TargetGo, float RepairTime);
