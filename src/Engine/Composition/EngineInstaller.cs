/*
 * Offers the loop's existing parts, the assets and the level and window state to services by type;
 * Application runs it before the project's other installers, so a later binding of the same type
 * wins in single lookups.
 */
using Keepshore.Engine.Assets;
using Keepshore.Engine.Loop;

namespace Keepshore.Engine.Composition;

/// <summary>Binds the services of the engine in the project's container.</summary>
internal sealed class EngineInstaller(GameLoop loop, AssetStore assets, LevelSwitch levels, WindowState window) : IInstaller
{
    public void Install(Bindings bind)
    {
        // Instance marks a binding as external, so disposing the container leaves these objects
        // alone.
        bind.Instance(loop.Log);
        bind.Instance(loop.Clock);
        bind.Instance(loop.Random);
        bind.Instance(loop.Scene);
        bind.Instance(loop.Screen);
        bind.Instance(loop.Quality);
        bind.Instance(loop.Input);
        bind.Instance(loop.Triggers);
        bind.Instance(loop.Navigation);
        bind.Instance(loop.Tweens);
        bind.Instance(loop.Flights);
        bind.Instance(loop.Animation);
        bind.Instance(loop.Cameras);
        bind.Instance(loop.Control);
        bind.Instance(loop.Director);
        bind.Instance(loop.Canvases);
        bind.Instance(loop.Sounds);
        bind.Instance(assets);
        // Application keeps and updates this object and the window, so services see their current
        // state.
        bind.Instance(levels);
        bind.Instance(window);
    }
}
