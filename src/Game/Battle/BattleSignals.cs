using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Attacks;

namespace Keepshore.Game.Battle;

/// <summary>Fired with a win when the battle is won, and without one each time the hero dies, which does not end the battle by itself.</summary>
public readonly record struct SignalBattleComplete(bool IsWin);

/// <summary>The player has no soldiers left. Fired when the last one dies, and when the hero dies without soldiers.</summary>
public readonly record struct SignalPlayersSoldiersOver;

/// <summary>Part of the game's list of signals, but neither fired nor received.</summary>
public readonly record struct SignalHpLeaderLimit(bool IsCriticalDamage);

public readonly record struct SignalShowMultiplyDamageIndicator(HitData HitData, Vector3 WorldPosition);

public readonly record struct SignalShowSingleDamageIndicator(DamageData DamageData, Vector3 WorldPosition);

public readonly record struct SignalShowRepairIndicator(Vector3 WorldPosition, SceneObject TargetGo, float RepairTime);
