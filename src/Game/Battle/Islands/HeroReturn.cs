/*
 * When a battle completes without a win, this starts a camera flight to the player's spawn point
 * and leaves the rest to the flight's callbacks: Arrived revives the hero, and Returned destroys
 * the marker that the camera flew to.
 */
using Keepshore.Engine.Cameras;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Returns the fallen hero to his starting point, to which the camera flies first, and tells the player.</summary>
public sealed class HeroReturn(
    SignalBus signals, GameConfig config, IBattleController battle, ICharactersController characters, CameraDirector director, Scene scene,
    CanvasSystem canvases, Lifetime lifetime, UiHintsViewPresenter hints) : IInitializable
{
    public void Initialize() => signals.GetStream<SignalBattleComplete>().Where(static signal => !signal.IsWin).Subscribe(_ => FlyToSpawnPoint())
        .TiedTo(lifetime);

    private void FlyToSpawnPoint()
    {
        // The flight takes a scene object as its target, so an empty one is placed at the spawn
        // point for as long as the flight lasts.
        var place = scene.Add(new SceneObject("Return"));
        place.Transform.Position = characters.GetPlayerMainSpawnPoint();
        director.Fly(new CameraFlight(place)
        {
            Delay = config.respawnMainPlayerDelay,
            Speed = config.speedMoveToRespawn,
            Stay = 0,
            Arrived = Revive,
            Returned = place.Destroy,
        });
    }

    private void Revive()
    {
        // The delay and flight take time, so the state is checked again on arrival: a hero who
        // already exists isn't spawned twice, and a lost battle brings none back.
        if (characters.PlayerMain is not null || battle.Outcome == BattleOutcome.Lost)
            return;
        characters.RespawnMainCharacter();
        // The offer of a weapon tells it too.
        if (canvases.FocusHolder is null)
            hints.ShowSimpleHint(hints.Translate("hint_fallen"), 0, null);
    }
}
