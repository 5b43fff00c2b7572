using Keepshore.Engine.Composition;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Shell.Composition;

/// <summary>Binds nothing in the scenes before the first level.</summary>
public abstract class ASkipGameLogicSceneInstaller(Levels levels) : IInstaller
{
    void IInstaller.Install(Bindings bind)
    {
        if (SceneNames.IsPlayed(levels.Active))
            Install(bind);
    }

    protected abstract void Install(Bindings bind);
}
