namespace Keepshore.Engine.Composition;

/// <summary>The subscribers of one kind of signal, whatever it is.</summary>
internal interface ISignalChannel
{
    /// <summary>Drops all who subscribed through this bus.</summary>
    void End(SignalBus bus);
}
