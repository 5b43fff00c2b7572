namespace Keepshore.Engine.Scripts;

/// <summary>What a script waited for did not come.</summary>
public sealed class ScriptException(string message) : Exception(message);
