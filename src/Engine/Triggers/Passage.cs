namespace Keepshore.Engine.Triggers;

/// <summary>A body that came into a zone or left it, not told yet.</summary>
internal readonly record struct Passage(TriggerVolume Zone, Body Body, bool IsEntry);
