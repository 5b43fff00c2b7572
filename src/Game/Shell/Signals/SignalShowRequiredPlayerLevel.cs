/*
 * Carries a required player level and the point to show it at.
 */
using System.Numerics;

namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalShowRequiredPlayerLevel(int RequiredLevel, Vector3 WorldPosition);
