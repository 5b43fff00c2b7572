using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// Protects the keep from attacks while raiders live on the island, and explains this to the player when his hero comes to it too early.
/// </summary>
public sealed class KeepGuard(
    ISceneController scenes, IBattleController battle, ICharactersController characters, ITargetBuildingProvider buildings, ArmyMarch march,
    ILocalizationProvider words, Clock clock, UiHintsViewPresenter? hints = null) : ITickable
{
    /// <summary>Interval between two checks, in frames of 1/30 second.</summary>
    private const int CheckInterval = 8;

    /// <summary>Distance from the hero to the walls of the keep at which the hint appears, in metres.</summary>
    private const float HintDistance = 4;

    /// <summary>Duration of the hint, in seconds.</summary>
    private const float HintTime = 4;

    private bool _isHintDue;

    public void Tick()
    {
        if (!scenes.IsTravelLevel || !clock.Every(CheckInterval) || buildings.Keep is not { } keep)
            return;
        keep.IsGuarded = march.IsDefended(keep);
        UpdateHint(keep);
    }

    /// <summary>Shows the hint once per approach.</summary>
    private void UpdateHint(OcBuildingTarget keep)
    {
        bool isDue = keep.IsGuarded && battle.Outcome == BattleOutcome.Open && characters.PlayerMain is { IsDeath: false } hero
            && CharactersHelper.FlatDistance(hero.Transform.Position, keep.Transform.Position) - keep.AttackDistanceOffset < HintDistance;
        if (isDue && !_isHintDue)
            hints?.ShowSimpleHint(words.Get("battle_keep_guarded"), HintTime, complete: null);
        _isHintDue = isDue;
    }
}
