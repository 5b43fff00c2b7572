using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Storage;
using Keepshore.Game.Composition;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Platform;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Content;

/// <summary>Composes the whole game, with or without a window. The first level begins with the next step.</summary>
public static class GameStart
{
    /// <param name="content">Changes or extends the asset store.</param>
    /// <param name="more">Further installers of the project container.</param>
    public static Application Compose(
        GameLoop loop, PlatformFacts facts, IFileStore files, bool isDebug = false, Action<AssetStore>? content = null, params ReadOnlySpan<IInstaller> more)
    {
        var assets = new AssetStore();
        ContentAssets.AddTo(assets);
        content?.Invoke(assets);
        var application = new Application(loop, assets,
            [new ProjectContextInstaller(assets, facts, files, TableFolder.Shipped, loop.Log, isDebug), new ProjectModalUiInstaller(),
                new DaoProjectInstaller(), .. more]);
        application.Services.Get<Engine.Composition.Levels>().Load(SceneNames.Loading);
        return application;
    }
}
