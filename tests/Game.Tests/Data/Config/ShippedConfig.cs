using Keepshore.Content;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Logging;
using Keepshore.Game.Composition;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using R3;

namespace Keepshore.Game.Tests.Data.Config;

/// <summary>The settings, tables and definitions that come with the game, and everything that was logged about them.</summary>
internal sealed class ShippedConfig
{
    /// <param name="pages">Other tables than the shipped ones.</param>
    public ShippedConfig(ITablePages? pages = null)
    {
        var log = new Log();
        log.Entries.Subscribe(entry => Messages.Add(entry.Text));
        ContentAssets.AddTo(Assets);
        Config = new GameConfig(Assets, log, GameTables.All);
        Config.ReadTables(pages ?? TableFolder.Shipped);
        Config.ApplyTables();
    }

    public AssetStore Assets { get; } = new();
    public GameConfig Config { get; }
    public List<string> Messages { get; } = [];
}
