/*
 * Pairs the data of a hit with the indicator's point in the world.
 */
using System.Numerics;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalShowMultiplyDamageIndicator(HitData HitData, Vector3 WorldPosition);
