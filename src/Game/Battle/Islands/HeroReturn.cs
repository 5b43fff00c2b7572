using Keepshore.Engine.Cameras;
using Keepshore.Engine.Storage;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// Returns the fallen hero to his starting point, to which the camera flies first. Tells the player who has struck him down, once also why he returns,
/// and when it is for the last time.
/// </summary>
public sealed class HeroReturn(
    SignalBus signals, GameConfig config, IBattleController battle, LastStand lastStand, ICharactersController characters, CameraDirector director,
    ILocalizationProvider words, Preferences preferences, Scene scene, Lifetime lifetime, UiHintsViewPresenter? hints = null) : IInitializable
{
    private const float HintTime = 4;

    /// <summary>Remembers on this computer that the player knows why he returns.</summary>
    private const string RuleKey = "Hints.Return";

    public void Initialize() => signals.GetStream<SignalBattleComplete>().Where(static signal => !signal.IsWin).Subscribe(_ => FlyToSpawnPoint())
        .TiedTo(lifetime);

    private void FlyToSpawnPoint()
    {
        string cause = characters.PlayerMain?.DamagingLast is CharacterView foe
            ? words.Get("battle_knockout_by", words.Get(foe.CharacterData.GetCaptionTemplateLocalize)) : words.Get("battle_knockout");
        var place = scene.Add(new SceneObject("Return"));
        place.Transform.Position = characters.GetPlayerMainSpawnPoint();
        director.Fly(new CameraFlight(place) { Delay = config.respawnMainPlayerDelay, Stay = 0, Arrived = () => Revive(cause), Returned = place.Destroy });
    }

    private void Revive(string cause)
    {
        if (characters.PlayerMain is not null || battle.Outcome == BattleOutcome.Lost)
            return;
        characters.RespawnMainCharacter();
        hints?.ShowSimpleHint($"{cause} {words.Get(ChooseAdvice())}", HintTime, complete: null);
    }

    /// <summary>Returns the key of the second sentence.</summary>
    private string ChooseAdvice()
    {
        if (lastStand.IsLastChance)
            return "battle_return_last";
        if (!lastStand.HasSoldiers || preferences.Has(RuleKey))
            return "battle_return";
        preferences.Set(RuleKey, 1);
        return "battle_return_rule";
    }
}
