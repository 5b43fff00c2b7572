/*
 * Carries no data, so any two instances are equal.
 */
namespace Keepshore.Game.Shell.Signals;

public sealed record SignalReBuildNavMesh;
