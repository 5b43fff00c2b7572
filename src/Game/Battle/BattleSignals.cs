using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Attacks;

namespace Keepshore.Game.Battle;

/// <summary>The battle is won, told once in a level; or the hero has died, who comes back to fight on.</summary>
public readonly record struct SignalBattleComplete(bool IsWin);

/// <summary>The hero stands alone, or has fallen alone.</summary>
public readonly record struct SignalPlayersSoldiersOver;

public readonly record struct SignalHpLeaderLimit(bool IsCriticalDamage);

public readonly record struct SignalShowMultiplyDamageIndicator(HitData HitData, Vector3 WorldPosition);

public readonly record struct SignalShowSingleDamageIndicator(DamageData DamageData, Vector3 WorldPosition);

public readonly record struct SignalShowRepairIndicator(Vector3 WorldPosition, SceneObject TargetGo, float RepairTime);
