using System.Numerics;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Town;

/// <summary>
/// Takes pictures at places of a town where something might hide the hero or the town, and measures the share of the screen that panels cover. Starts late in
/// the game unless the folder has a save.
/// </summary>
internal sealed class ViewScenario() : BuilderScenario(PreparedGame.LateGame)
{
    private static readonly (string Name, Vector2 Place)[] Places =
    [
        ("start", new(0, -14)), ("before-castle", new(0, -3)), ("behind-castle", new(0, 9)), ("beside-castle", new(-7, 6)), ("castle-zone", new(6.5f, -2.5f)),
        ("house-zone", new(-8, -14)), ("tent", new(6, -13)), ("woodcutter", new(-16, 10)), ("grain", new(-14.5f, 47.5f)),
        ("grain-field", new(-12, 49)), ("grain-full", new(-16, 48)), ("tavern", new(16, 47)), ("behind-smith", new(14, 6)),
    ];

    protected override DateTime Prepare(IFileStore saves) => saves.Exists(GameDataDao.FileName) ? DateTime.UnixEpoch : base.Prepare(saves);

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        Player.Wait(8);
        WaitForView(timeout: 600);
        foreach (var (name, place) in Places)
        {
            Player.WalkTo(new Vector3(place.X, 0, place.Y));
            // Gives the hero time to gather, where something grows. He carries grain on his back, which is full at the last of its three places.
            Player.Wait(4);
            WaitForView();
            Console.WriteLine($"{name}: panels cover {Services.Get<ScreenPanels>().MeasureShare():P1}");
            Shot(name);
        }
    }
}
