namespace Keepshore.Engine.Flights;

/// <summary>One piece of a flight: its place in the order of launching, and what it carries.</summary>
public readonly record struct FlightPiece(int Index, long Units);
