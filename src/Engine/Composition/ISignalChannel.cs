namespace Keepshore.Engine.Composition;

internal interface ISignalChannel
{
    /// <summary>Drops all who subscribed through this bus.</summary>
    void End(SignalBus bus);
}
