using Keepshore.Engine.Tweens;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy;

namespace Keepshore.Game.Battle;

/// <summary>What all ways to strike share: the wait before a blow, and the search for all that it reaches.</summary>
public abstract class AttackSetting : IDisposable
{
    private Tween _startAttackTween;

    protected ICharactersController Characters { get; private set; } = null!;

    protected ICollectedResourceController Resources { get; private set; } = null!;

    protected TweenSystem Tweens { get; private set; } = null!;

    protected Random Random { get; private set; } = null!;

    public void Construct(ICharactersController characters, ICollectedResourceController resources, TweenSystem tweens, Random random)
        => (Characters, Resources, Tweens, Random) = (characters, resources, tweens, random);

    public void Dispose()
    {
        _startAttackTween.Kill();
        GC.SuppressFinalize(this);
    }

    /// <summary>A new blow takes the place of one that still waits.</summary>
    protected void DelayBeforeAttack(float startAttackRandomDelay, Action complete)
    {
        _startAttackTween.Kill();
        _startAttackTween = Tweens.GameDelay((Random.NextSingle() * 2 - 1) * startAttackRandomDelay, complete);
    }

    /// <summary>Adds the enemies in a cone before the attacker; one who is no character strikes all around.</summary>
    protected void AddEnemies(List<ITargetDamage> into, IAttacking attacker, float range, float angle)
    {
        var place = attacker.AttackingTransform;
        foreach (var enemy in Characters.GetTargets(attacker.IsEnemy))
        {
            var way = enemy.Transform.Position - place.Position;
            bool isReached = attacker is CharacterView
                ? CharactersHelper.FlatDistance(enemy.Transform.Position, place.Position) <= range && CharactersHelper.IsInCone(place.Forward, way, angle)
                : way.Length() <= range;
            if (isReached && enemy.CanBeAttacked())
                into.Add(enemy);
        }
    }
}
