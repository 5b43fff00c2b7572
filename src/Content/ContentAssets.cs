/*
 * Fills the asset store in a single call to AddTo, which hands the store to each group of content
 * in turn and then adds the table check and the project template itself.
 */
using Keepshore.Content.Definitions;
using Keepshore.Content.Effects;
using Keepshore.Content.Levels;
using Keepshore.Content.People;
using Keepshore.Content.Sounds;
using Keepshore.Content.Tables;
using Keepshore.Content.Windows;
using Keepshore.Engine.Assets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services;

namespace Keepshore.Content;

/// <summary>Adds all content of the game to the asset store.</summary>
public static class ContentAssets
{
    public static void AddTo(AssetStore assets)
    {
        LevelAssets.AddTo(assets);
        SoundAssets.AddTo(assets);
        EffectAssets.AddTo(assets);
        DefinitionAssets.AddTo(assets);
        ViewAssets.AddTo(assets);
        Heroes.AddTo(assets);
        Townspeople.AddTo(assets);
        Fighters.AddTo(assets);
        // The check receives the store itself, and is created after the groups above have added
        // their content.
        assets.Add(ITableCheck.Path, new TableCheck(assets));
        assets.Add(ProjectObjects.Path, ProjectTemplate.Template);
    }
}
