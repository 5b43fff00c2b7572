namespace Keepshore.Engine.Composition;

/// <summary>
/// Tells a container what it holds. The order of bindings is the order of lists, initializing and ticks.
/// Those of the levels are services of the project, which binds them in order; so they may ask for others in their constructor.
/// </summary>
public interface IInstaller
{
    void Install(Bindings bind);
}
