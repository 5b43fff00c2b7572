using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Town;

/// <summary>Stops in each zone of a large town that the hero can reach, with neither coins nor building materials, and takes a picture of the signs.</summary>
internal sealed class SignsScenario() : BuilderScenario(PreparedGame.SecondChapter)
{
    protected override void Play()
    {
        Arrive(SceneNames.Home);
        foreach (var entity in Services.Get<IBuildingsProvider>().GetAllBuildings())
        {
            var building = entity.Building;
            if (building.Level == 0)
                building.LevelUp(1);
        }
        foreach (string id in (string[])["RegularCoins", "Wood", "Stone", "Planks"])
            SetPurse(id, 0);
        // The camera first shows everything that the new buildings unlock.
        Player.Wait(5);
        WaitForView(timeout: 600);
        Player.Wait(5);
        foreach (var zone in Player.Loop.Scene.FindAll<TriggerZone>().Where(static zone => zone.stopToActivate))
        {
            WaitForView();
            if (!zone.Object.IsActiveInScene || Player.Loop.Navigation.PathLength(Player.Hero.Transform.Position, zone.Transform.Position) is null)
                continue;
            Player.WalkTo(zone.Transform.Position);
            Player.Wait(1);
            Shot($"{zone.Object.Parent!.Name}-{zone.Object.Name}");
            while (Player.Loop.Canvases.Presses.Back.Go())
                Player.Wait(1);
        }
    }
}
