using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters.Targets;

/// <summary>Makes a building shoot. The building's view names the starting point of the projectiles.</summary>
/// <param name="attackSettings">Copied for each building.</param>
public sealed class OcBuildingAttack(IAttackSettings attackSettings) : Role<OcBuildingAttack, BuildingAttackComponent>
{
    public IAttackSettings AttackSettings { get; } = attackSettings.Copy();

    /// <summary>Maximum horizontal distance, in metres.</summary>
    public float AttackDistance { get; init; } = 5;

    /// <summary>Seconds between two shots.</summary>
    public float AttackSpeed { get; init; } = 2;

    public float Damage { get; init; } = 5;

    public void Construct(IServices services) => services.Inject(AttackSettings);
}

[Game(1)]
public sealed class BuildingAttackComponent : DataComponent<OcBuildingAttack>
{
    /// <summary>Seconds until the building can shoot again.</summary>
    public float AttackTimer;
}

/// <summary>Makes buildings shoot at the nearest character of the other side while it is in range.</summary>
public sealed class BuildingAttackExecuteSystem(GameContext context, ICharactersController characters, CharactersHelper helper, Clock clock) : IUpdateSystem
{
    private readonly Group<GameEntity> _group = context.GetGroup(
        GameMatcher.AllOf(GameMatcher.BuildingView, GameMatcher.BuildingAttack).AndNoneOf(GameMatcher.Destroyed));

    public void Update()
    {
        foreach (var entity in _group)
        {
            var attack = entity.BuildingAttack;
            attack.AttackTimer -= clock.Delta;
            if (attack.AttackTimer > 0)
                continue;
            var tower = entity.Building;
            var place = tower.Transform.Position;
            if (helper.GetNearestTarget(place, characters.GetTargets(tower.IsEnemy)) is not { } target
                || place.FlatDistanceTo(target.Transform.Position) > attack.Data.AttackDistance)
                continue;
            attack.Data.AttackSettings.Attack(tower, target, attack.Data.Damage, null, null);
            attack.AttackTimer = attack.Data.AttackSpeed;
        }
    }
}
