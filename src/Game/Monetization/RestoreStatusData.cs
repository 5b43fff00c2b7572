namespace Keepshore.Game.Monetization;

/// <summary>How restoring purchases went.</summary>
public sealed record RestoreStatusData(bool Success, string Error = "");
