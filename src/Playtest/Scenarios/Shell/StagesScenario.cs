using Keepshore.Engine.Storage;
using Keepshore.Game.Data;
using Keepshore.Game.Debug.Saves;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Shell;

/// <summary>
/// Plays up to each prepared stage of the game, and puts a copy of its save into the list of the debug console, in the folder that --data names.
/// </summary>
internal sealed class StagesScenario() : Scenario(isDebug: true)
{
    protected override DateTime Prepare(IFileStore saves)
    {
        var copies = new SaveFolder(saves);
        foreach (var stage in PreparedGame.All)
            Keep(stage, copies);
        return base.Prepare(saves);
    }

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        LoadSavesTest.OpenDebugSavesMenu(Player);
        Player.WaitUntil(() => Player.Loop.Scene.Find<UiDebugSavesImportView>()!.SaveInfos.Count >= PreparedGame.All.Count, "the copies in the list");
        Shot("copies");
    }

    private static void Keep(PreparedGame stage, SaveFolder copies)
    {
        string folder = Directory.CreateTempSubdirectory("Keepshore-").FullName;
        try
        {
            using var game = stage.Begin(new DiskFileStore(folder), isDebug: true);
            var services = game.Application.Services;
            string name = services.Get<SaveCopies>().Title;
            copies.Write(name, services.Get<SaveCopyFormat>().Write(name, services.Get<IGameDataController>().GetCurrentGameDataForSaveOnly()));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
