using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Targets;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Chooses the character's target; on a journey only. All characters of a side choose in the same step.</summary>
public sealed class SetTarget(CharacterBlackboard board, Variable<bool> lastStateIsIdle) : CharacterTask
{
    /// <summary>Interval between two searches, in frames of 1/30 second.</summary>
    private const int PlayersSearchInterval = 15, EnemiesSearchInterval = 20;

    private readonly List<CharacterView> _inReach = [];
    private ICharactersController _controller = null!;
    private bool _isEnemy;
    private bool _isTravelLevel;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        _controller = board.CharactersController.Value;
        _isEnemy = board.IsEnemy.Value;
        _isTravelLevel = _controller.SceneController.IsTravelLevel;
    }

    protected override Progress OnStep()
    {
        if (_isTravelLevel && Character.Services.Clock.Every(_isEnemy ? EnemiesSearchInterval : PlayersSearchInterval))
            Choose(_controller.GetTargets(_isEnemy));
        return Progress.Running;
    }

    private void Choose(IReadOnlyList<CharacterView> candidates)
    {
        if (candidates.Count == 0 || !Character.CanBeAttacked())
        {
            board.Target.Value = default;
            return;
        }
        board.PriorityTarget.Value = default;
        bool isIdle = lastStateIsIdle.Value;
        float reach = MathF.Max((isIdle ? board.IdleAgroDistance : board.BattleAgroDistance).Value, board.AttackDistance.Value);
        // Only archers look for the defenders of towers. They also spare the hero while another target is in reach.
        var nearest = Character.GetAttackSetting() is { ShouldAttackTowerCharactersFirst: true }
            ? Nearest(candidates, reach, static foe => !foe.IsMainPlayer) ?? Nearest(candidates, reach)
            : Nearest(candidates, reach, CharactersHelper.CharacterNonTower);
        if (nearest is null && board.FriendDamaging.Present is { } attacker && attacker.CanBeAttacked()
            && !_inReach.Contains(attacker) && Distance(attacker) < board.FriendHelpDistance.Value)
        {
            _inReach.Add(attacker);
            nearest = attacker;
        }
        if (FindPriority() is { } first)
        {
            board.Target.Value = board.PriorityTarget.Value = first;
            return;
        }
        // A single candidate is the hero without soldiers. Idle enemies notice him at another distance than soldiers.
        if (_isEnemy && candidates.Count == 1 && _controller.PlayerMain is { } hero && hero.CanBeAttacked() && IsHeroNoticed(hero, isIdle, reach))
            nearest = hero;
        board.Target.Value = nearest;
    }

    private CharacterView? Nearest(IReadOnlyList<CharacterView> candidates, float reach, Func<CharacterView, bool>? predicate = null)
    {
        _inReach.Clear();
        _inReach.AddRange(Character.Services.Helper.GetNearestTargets(Character, reach, candidates, out var nearest, predicate));
        return nearest;
    }

    /// <summary>
    /// Returns a target of a kind that this character attacks first. Only the first one in reach of each such kind competes; of these, the highest rating
    /// wins, then the nearest.
    /// </summary>
    private CharacterView? FindPriority()
    {
        if (_controller.PlayerMain is null)
            return null;
        CharacterView? best = null;
        foreach (var kind in Character.CharacterData.PriorityTargets)
        {
            if (FirstOf(kind) is { IsMainPlayer: false } first && (best is null || Compare(first, best) > 0))
                best = first;
        }
        return best;
    }

    private CharacterView? FirstOf(CharacterData kind)
    {
        foreach (var candidate in _inReach)
        {
            if (candidate.CharacterData == kind)
                return candidate;
        }
        return null;
    }

    private int Compare(CharacterView a, CharacterView b)
    {
        int rank = a.CharacterData.AgroRating.CompareTo(b.CharacterData.AgroRating);
        return rank != 0 ? rank : Distance(b).CompareTo(Distance(a));
    }

    private bool IsHeroNoticed(CharacterView hero, bool isIdle, float reach)
    {
        float heroReach = CharactersHelper.GetAgroDistanceToMainPlayer(
            isIdle, board.IdleAgroDistance.Value, board.BattleAgroDistance.Value, board.AttackDistance.Value, board.KingAgroRadiusMult.Value);
        float distance = Distance(hero);
        return distance < heroReach || distance < reach && board.Damaging.Present == hero;
    }

    private float Distance(CharacterView other) => Vector3.Distance(Object.Transform.Position, other.Transform.Position);
}

/// <summary>Chooses the building that a character of the player's side attacks; on a journey only.</summary>
/// <param name="distanceToTarget">Maximum distance to the building's walls, in metres.</param>
public sealed class SetBuildingTarget(
    Variable<ICharactersController> charactersController, Variable<bool> isEnemy, Variable<Link<OcBuildingTarget>> targetBuilding,
    Variable<float> distanceToTarget) : CharacterTask
{
    /// <summary>Interval between two searches, in frames of 1/30 second.</summary>
    private const int SearchInterval = 16;

    private bool _isAtWar;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        _isAtWar = !isEnemy.Value && charactersController.Value.SceneController.IsTravelLevel;
    }

    protected override Progress OnStep()
    {
        if (_isAtWar && Character.Services.Clock.Every(SearchInterval))
            targetBuilding.Value = Character.CanBeAttacked() ? Choose(Object.Transform.Position) : null;
        return Progress.Running;
    }

    private OcBuildingTarget? Choose(Vector3 from)
        => Nearest(from, Character.Services.Buildings.GetNearestPriorityBuildings(isEnemy: true))
            ?? Nearest(from, Character.Services.Buildings.GetEnemyTarget(isEnemy: true));

    /// <summary>Returns the nearest building by route.</summary>
    private OcBuildingTarget? Nearest(Vector3 from, IReadOnlyList<OcBuildingTarget> buildings)
        => Character.Services.Helper.GetNearestTarget(from, buildings, IsInReach, needUsePathRemainingDistance: true);

    private bool IsInReach(OcBuildingTarget building)
        => Vector3.Distance(Object.Transform.Position, building.Transform.Position) - building.AttackDistanceOffset < distanceToTarget.Value;
}

/// <summary>Chooses the nearest resource within reach as the hero's work. After a certain time without input he keeps the current one.</summary>
public sealed class SetMiningTarget(
    Variable<IInputProvider?> inputProvider, Variable<ICharactersController> charactersController, Variable<Link<CollectedResource>> resourceObject,
    Variable<float> collectDistance, Variable<float> miningBreakAfterInactivityS) : CharacterTask
{
    protected override Progress OnStep()
    {
        if (inputProvider.Value is { } input && input.InactivityDelayS <= miningBreakAfterInactivityS.Value)
            resourceObject.Value = Character.CanBeAttacked() ? Choose(Object.Transform) : null;
        return Progress.Running;
    }

    /// <summary>With a wide blow the resources in front of the hero come first. He turns to others when there is none.</summary>
    private CollectedResource? Choose(Transform place)
    {
        var (controller, reach) = (charactersController.Value, collectDistance.Value);
        // A sword reaches farther than a tool, and what only it reaches must not hide the work behind him.
        var nearest = Character.GetAttackSetting() is { ShouldUseSplashDamage: true } splash
            ? controller.GetNearestMiningResourceByAngleRange(place.Position, place.Forward, MathF.Min(splash.SplashRange, reach), splash.SplashAngle)
            : null;
        nearest ??= controller.GetNearestMiningResource(place.Position);
        return nearest is not null && Vector3.Distance(place.Position, nearest.Transform.Position) <= reach ? nearest : null;
    }
}

/// <summary>Clears a variable.</summary>
public sealed class SetGameObjectNull<T>(Variable<Link<T>> objectToSet) : Node where T : class, ISceneItem
{
    protected override void OnEnter() => objectToSet.Value = default;
}

/// <summary>Stores the character's position in a variable. Not used so far.</summary>
public sealed class SetVariableTransform(Variable<Vector3> value) : Node
{
    protected override void OnEnter() => value.Value = Object.Transform.Position;
}
