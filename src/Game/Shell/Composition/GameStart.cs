using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Shell.Composition;

/// <summary>Composes the whole game, with or without a window, and lets its first scene begin with the next step.</summary>
public static class GameStart
{
    /// <param name="more">Installers of the project that come after the game's own.</param>
    public static Application Compose(
        GameLoop loop, AssetStore assets, PlatformFacts facts, IFileStore files, ITablePages tables, bool isDebug = false, params ReadOnlySpan<IInstaller> more)
    {
        var application = new Application(loop, assets,
            [new ProjectContextInstaller(assets, facts, files, tables, loop.Log, isDebug), new ProjectModalUiInstaller(), new DaoProjectInstaller(), .. more]);
        application.Services.Get<Levels>().Load(SceneNames.Loading);
        return application;
    }
}
