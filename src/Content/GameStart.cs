using Keepshore.Content.Levels;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Storage;
using Keepshore.Game.Composition;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;
using R3;

namespace Keepshore.Content;

/// <summary>Composes the whole game, with or without a window. The first level begins with the next step.</summary>
public static class GameStart
{
    /// <param name="change">Changes or extends the content.</param>
    /// <param name="more">Further installers of the project container.</param>
    public static Application Compose(GameLoop loop, PreparedContent content, PlatformFacts facts, IFileStore files, bool isDebug = false,
        Action<AssetStore>? change = null, params ReadOnlySpan<IInstaller> more)
    {
        var said = new List<string>();
        using var hearing = isDebug ? loop.Log.Entries.Subscribe(entry => said.Add(entry.Text)) : null;
        // Reads the tables while the content is still being made.
        var project = new ProjectContextInstaller(content.Assets, facts, files, TableFolder.Shipped, loop.Log, isDebug);
        content.Complete();
        change?.Invoke(content.Assets);
        var application = new Application(loop, content.Assets, [project, new ProjectModalUiInstaller(), new DaoProjectInstaller(), .. more]);
        if (isDebug)
        {
            content.Assets.Add($"{LevelSwitch.Folder}/{SceneNames.UiDevelop}", new UiDevelopScene((Container)application.Project));
            // Faults that keep a cell from being read have been named already.
            application.Project.Get<GameConfig>().NameFaults(said);
        }
        application.Services.Get<LevelSwitch>().Load(SceneNames.Loading);
        return application;
    }
}

/// <summary>The content of the game, made in the background, beginning at once, because it needs neither the loop nor a window.</summary>
public sealed class PreparedContent
{
    private readonly Task _making;

    public PreparedContent() => _making = Task.Run(() => ContentAssets.AddTo(Assets));

    /// <summary>Must not be read before <see cref="Complete"/>.</summary>
    public AssetStore Assets { get; } = new();

    /// <summary>Waits until everything is there.</summary>
    public void Complete() => _making.GetAwaiter().GetResult();
}
