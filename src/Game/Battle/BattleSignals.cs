using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Battle;

public readonly record struct SignalBattleComplete(bool IsWin);

public readonly record struct SignalPlayersSoldiersOver;

public readonly record struct SignalHpLeaderLimit(bool IsCriticalDamage);

public readonly record struct SignalShowMultiplyDamageIndicator(HitData HitData, Vector3 WorldPosition);

public readonly record struct SignalShowSingleDamageIndicator(DamageData DamageData, Vector3 WorldPosition);

public readonly record struct SignalShowRepairIndicator(Vector3 WorldPosition, SceneObject TargetGo, float RepairTime);
