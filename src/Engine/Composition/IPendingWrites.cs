namespace Keepshore.Engine.Composition;

/// <summary>What may not be on the disk yet. It is written before a level ends, when the player turns away and when he closes the game.</summary>
public interface IPendingWrites
{
    /// <summary>Writes at once, whatever else holds writing back; nothing when there is nothing to write.</summary>
    void WritePending();
}
