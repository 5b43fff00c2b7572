/*
 * Carries a required upgrade level, its sequence type and the point to show it at.
 */
using System.Numerics;
using Keepshore.Game.Inventory;

namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalShowRequiredUpgradeLevel(int RequiredLevel, Vector3 WorldPosition, EUpgradeSequenceType UpgradeSequenceType);
