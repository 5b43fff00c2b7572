using Keepshore.Engine.Composition;

namespace Keepshore.Engine.Tests.Composition;

/// <summary>An installer that a test writes inline.</summary>
internal sealed class InlineInstaller(Action<Bindings> install) : IInstaller
{
    public void Install(Bindings bind) => install(bind);
}
