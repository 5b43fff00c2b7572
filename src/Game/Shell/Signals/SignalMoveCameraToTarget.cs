/*
 * Carries the target's Transform, not just a position, for the camera.
 */
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Shell.Signals;

public sealed record SignalMoveCameraToTarget(Transform Target);
