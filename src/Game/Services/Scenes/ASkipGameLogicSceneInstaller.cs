namespace Keepshore.Game.Services.Scenes;

/// <summary>Base of installers that bind services only where the game is played, at home or on an island.</summary>
public abstract class ASkipGameLogicSceneInstaller(LevelSwitch levels) : IInstaller
{
    void IInstaller.Install(Bindings bind)
    {
        if (SceneNames.IsPlayed(levels.Active))
            Install(bind);
    }

    protected abstract void Install(Bindings bind);
}
