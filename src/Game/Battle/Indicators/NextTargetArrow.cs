using Keepshore.Engine.Cameras;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Battle.Indicators;

/// <summary>Points at the nearest raider on an island, until the hero is near him and the fight has begun. An arrow to the ballista comes first.</summary>
public sealed class NextTargetArrow(
    ISceneController scenes, IBattleController battle, ICharactersController characters, ITargetIndicatorsController arrows, ArmyMarch march,
    BallistaGuide ballista, Control control, Clock clock) : ITickable
{
    /// <summary>Distance to a raider within which the hero needs no arrow while they fight, in metres.</summary>
    private const float RaiderDistance = 12;

    /// <summary>Distance in metres that is added for raiders on towers, so that they come last, as on the soldiers' march.</summary>
    private const float TowerPenalty = 1000;

    /// <summary>Distance in metres that is added for camps that the soldiers leave alone so far: they stay behind while a tower still shoots at them.</summary>
    private const float NewCampPenalty = 2000;

    /// <summary>Time between two searches, in seconds.</summary>
    private const float SearchInterval = .5f;

    private Link<TargetIndicatorUnlockView> _arrow;
    private double _nextSearch;

    public void Tick()
    {
        if (!scenes.IsTravelLevel || clock.Time < _nextSearch)
            return;
        _nextSearch = clock.Time + SearchInterval;
        bool canFight = battle is { IsLevelPrepareComplete: true, Outcome: BattleOutcome.Open } && control.IsFree(Controls.Movement) && !ballista.IsPointing;
        var target = canFight && characters.PlayerMain is { } hero ? FindNext(hero.Transform.Position) : null;
        if (target == _arrow.Value?.Object.Parent)
            return;
        _arrow.Value?.Object.Destroy();
        _arrow = target is null ? default : arrows.CreateIndicatorCommon(target);
    }

    private SceneObject? FindNext(Vector3 hero)
    {
        var (next, least) = (default(CharacterView), float.MaxValue);
        foreach (var raider in characters.Enemies)
        {
            float distance = CharactersHelper.FlatDistance(hero, raider.Transform.Position) + (raider.IsTowerCharacter ? TowerPenalty : 0)
                + (march.IsAtWarWith(raider) ? 0 : NewCampPenalty);
            if (distance < least)
                (next, least) = (raider, distance);
        }
        bool isFighting = next is not null && march.IsFighting(next) && CharactersHelper.FlatDistance(hero, next.Transform.Position) < RaiderDistance;
        return isFighting ? null : next?.Object;
    }
}
