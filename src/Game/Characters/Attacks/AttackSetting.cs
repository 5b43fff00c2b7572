using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Targets;

namespace Keepshore.Game.Characters.Attacks;

/// <summary>Common base of all kinds of attack: the random delay before an attack, and the search for its targets.</summary>
public abstract class AttackSetting : IDisposable
{
    private CharactersHelper _helper = null!;
    private ITargetBuildingProvider _buildings = null!;
    private Tween _startAttackTween;

    protected ICharactersController Characters { get; private set; } = null!;
    protected ICollectedResourceController Resources { get; private set; } = null!;
    protected TweenSystem Tweens { get; private set; } = null!;
    protected Random Random { get; private set; } = null!;

    public void Construct(
        ICharactersController characters, ITargetBuildingProvider buildings, ICollectedResourceController resources, CharactersHelper helper,
        TweenSystem tweens, Random random)
    {
        Characters = characters;
        _buildings = buildings;
        Resources = resources;
        _helper = helper;
        Tweens = tweens;
        Random = random;
    }

    public void Dispose()
    {
        _startAttackTween.Kill();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Runs an action after a random delay. Half of all delays are negative and end in the next step. A new call replaces one that is still waiting.
    /// </summary>
    protected void DelayBeforeAttack(float startAttackRandomDelay, Action complete)
    {
        _startAttackTween.Kill();
        _startAttackTween = Tweens.GameDelay((Random.NextSingle() * 2 - 1) * startAttackRandomDelay, complete);
    }

    /// <summary>
    /// Adds the enemies in a cone in front of a character. Obstacles protect them, unless his attack ignores obstacles. Any other attacker reaches
    /// all around, even through obstacles.
    /// </summary>
    protected void AddEnemies(List<ITargetDamage> into, IAttacking attacker, float range, float angle)
    {
        var origin = attacker.AttackingTransform;
        if (attacker is not CharacterView character)
        {
            AddEnemies(into, origin.Position, attacker.IsEnemy, range);
            return;
        }
        foreach (var enemy in Characters.GetTargets(attacker.IsEnemy))
        {
            var offset = enemy.Transform.Position - origin.Position;
            if (enemy.CanBeAttacked() && offset.Flat.Length() <= range && offset.IsInCone(origin.Forward, angle)
                && (attacker.ShouldIgnoreRaycastToTarget || !_helper.HasBlocking(character, enemy)))
                into.Add(enemy);
        }
    }

    /// <summary>Adds the characters that the attacker's side fights, within a range in metres.</summary>
    /// <param name="isEnemy">Whether the attacker belongs to the enemy.</param>
    protected void AddEnemies(List<ITargetDamage> into, Vector3 centre, bool isEnemy, float range)
    {
        foreach (var enemy in Characters.GetTargets(isEnemy))
        {
            if (enemy.CanBeAttacked() && Vector3.Distance(enemy.Transform.Position, centre) <= range)
                into.Add(enemy);
        }
    }

    /// <summary>Adds the buildings that the attacker's side fights, within a range in metres.</summary>
    /// <param name="isEnemy">Whether the attacker belongs to the enemy.</param>
    protected void AddBuildings(List<ITargetDamage> into, Vector3 centre, bool isEnemy, float range)
    {
        foreach (var building in _buildings.GetEnemyTarget(!isEnemy))
        {
            if (Vector3.Distance(building.Transform.Position, centre) <= range)
                into.Add(building);
        }
    }
}

/// <summary>Checks that the attacker and the target still exist: either may be gone before the attack lands.</summary>
public static class AttackHelper
{
    public static bool IsValidAttackParams(IAttacking attacking, ITargetDamage target) => IsValidAttackSource(attacking) && IsValidAttackTarget(target);

    public static bool IsValidAttackSource(IAttacking attacking) => !attacking.AttackingTransform.Object.IsGone;

    public static bool IsValidAttackTarget(ITargetDamage target) => !target.TargetGo.IsGone;
}
