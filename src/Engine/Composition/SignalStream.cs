using R3;

namespace Keepshore.Engine.Composition;

/// <summary>The signals of one kind, as heard through one bus.</summary>
internal sealed class SignalStream<T>(SignalChannel<T> channel, SignalBus bus) : Observable<T>
{
    protected override IDisposable SubscribeCore(Observer<T> observer) => bus.IsOver ? Disposable.Empty : channel.Add(observer, bus);
}
