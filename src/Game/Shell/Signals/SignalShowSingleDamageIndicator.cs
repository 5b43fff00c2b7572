/*
 * Pairs DamageData with a point, where SignalShowMultiplyDamageIndicator takes HitData.
 */
using System.Numerics;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalShowSingleDamageIndicator(DamageData DamageData, Vector3 WorldPosition);
