using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Characters;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Keeps everybody from attacking the keep while raiders live on the island, and tells the hero why when he comes to it too early.</summary>
public sealed class KeepGuard(
    ISceneController scenes, IBattleController battle, ICharactersController characters, ITargetBuildingProvider buildings, ILocalizationProvider words, Clock clock,
    UiHintsViewPresenter? hints = null) : ITickable
{
    private const int Frames = 8;

    /// <summary>Distance in metres from the hero to the walls at which he seems to want the keep.</summary>
    private const float Near = 4;

    /// <summary>Seconds for which the reason can be read.</summary>
    private const float Seen = 4;

    private bool _isTold;

    public void Tick()
    {
        if (!scenes.IsTravelLevel || !clock.Every(Frames))
            return;
        foreach (var building in buildings.GetEnemyTarget(isEnemy: true))
        {
            if (!building.Entity.HasCastleMainLevel)
                continue;
            building.IsGuarded = characters.Enemies.Count > 0;
            Tell(building);
        }
    }

    /// <summary>Once each time that he comes.</summary>
    private void Tell(OcBuildingTarget keep)
    {
        bool isDue = keep.IsGuarded && battle.Outcome == BattleOutcome.Open && characters.PlayerMain is { IsDeath: false } hero
            && CharactersHelper.FlatDistance(hero.Transform.Position, keep.Transform.Position) - keep.AttackDistanceOffset < Near;
        if (isDue && !_isTold)
            hints?.ShowSimpleHint(words.Get("battle_keep_guarded"), Seen, complete: null);
        _isTold = isDue;
    }
}
