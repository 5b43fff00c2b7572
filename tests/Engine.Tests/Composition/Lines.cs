using Keepshore.Engine.Composition;

namespace Keepshore.Engine.Tests.Composition;

/// <summary>An installer written where it is needed.</summary>
internal sealed class Lines(Action<Bindings> install) : IInstaller
{
    public void Install(Bindings bind) => install(bind);
}
