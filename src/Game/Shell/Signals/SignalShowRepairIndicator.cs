/*
 * Carries a point in the world, the target object and the repair time.
 */
using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalShowRepairIndicator(Vector3 WorldPosition, SceneObject TargetGo, float RepairTime);
