using Keepshore.Engine.Cameras;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Returns the fallen hero to his starting point, and tells who struck him down. The camera flies there first.</summary>
public sealed class HeroReturn(
    SignalBus signals, GameConfig config, IBattleController battle, ICharactersController characters, CameraDirector director, ILocalizationProvider words, Scene scene, Lifetime lifetime,
    UiHintsViewPresenter? hints = null) : IInitializable
{
    public void Initialize() => signals.GetStream<SignalBattleComplete>().Where(static signal => !signal.IsWin).Subscribe(_ => FlyToSpawnPoint()).TiedTo(lifetime);

    private void FlyToSpawnPoint()
    {
        string message = characters.PlayerMain?.DamagingLast is CharacterView foe ? words.Get("battle_return_from", words.Get(foe.CharacterData.GetCaptionTemplateLocalize)) : words.Get("battle_return");
        var place = scene.Add(new SceneObject("Return"));
        place.Transform.Position = characters.GetPlayerMainSpawnPoint();
        director.Fly(new CameraFlight(place) { Delay = config.respawnMainPlayerDelay, Stay = 0, Arrived = () => Revive(message), Returned = place.Destroy });
    }

    private void Revive(string message)
    {
        if (characters.PlayerMain is not null || battle.Outcome == BattleOutcome.Lost)
            return;
        characters.RespawnMainCharacter();
        hints?.ShowSimpleHint(message, 0, complete: null);
    }
}
