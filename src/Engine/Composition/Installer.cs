namespace Keepshore.Engine.Composition;

/// <summary>
/// Tells a container what it holds. The order of bindings is the order of lists, initializing and ticks.
/// The project binds the installers of its levels as services, so they may ask for services of the project.
/// </summary>
public abstract class Installer
{
    public abstract void Install(Bindings bind);
}
