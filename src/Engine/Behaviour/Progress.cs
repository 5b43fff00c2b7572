namespace Keepshore.Engine.Behaviour;

/// <summary>How a task stands after a step.</summary>
public enum Progress { Running, Done, Failed }
