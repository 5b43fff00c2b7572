using Keepshore.Engine.Cameras;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Returns the fallen hero to his starting point, to which the camera flies first, and tells the player who has struck him down.</summary>
public sealed class HeroReturn(
    SignalBus signals, GameConfig config, IBattleController battle, ICharactersController characters, CameraDirector director, ILocalizationProvider words,
    Scene scene, Lifetime lifetime, UiHintsViewPresenter? hints = null) : IInitializable
{
    private const float HintTime = 4;

    public void Initialize() => signals.GetStream<SignalBattleComplete>().Where(static signal => !signal.IsWin).Subscribe(_ => FlyToSpawnPoint())
        .TiedTo(lifetime);

    private void FlyToSpawnPoint()
    {
        string cause = characters.PlayerMain?.DamagingLast is CharacterView foe
            ? words.Get("battle_knockout_by", words.Get(foe.CharacterData.GetCaptionTemplateLocalize)) : words.Get("battle_knockout");
        var place = scene.Add(new SceneObject("Return"));
        place.Transform.Position = characters.GetPlayerMainSpawnPoint();
        director.Fly(new CameraFlight(place)
        {
            Delay = config.respawnMainPlayerDelay,
            Speed = config.speedMoveToRespawn,
            Stay = 0,
            Arrived = () => Revive(cause),
            Returned = place.Destroy,
        });
    }

    private void Revive(string cause)
    {
        if (characters.PlayerMain is not null || battle.Outcome == BattleOutcome.Lost)
            return;
        characters.RespawnMainCharacter();
        hints?.ShowSimpleHint($"{cause} {words.Get("battle_return")}", HintTime, complete: null);
    }
}
