using Keepshore.Engine.Cameras;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// Gives a hero without soldiers on an island a limited time, whether his soldiers have fallen or never came. If he still has none when it ends,
/// and no recruits can be hired, the battle is lost.
/// </summary>
/// <remarks>
/// <list type="bullet">
/// <item>Each fallen raider restarts the time (<see cref="LastStandTime"/> knows how long it is), and so does his first death without soldiers. The
/// second such death ends it at once.</item>
/// <item>The way to the nearest raider doesn't count at first, and after he was knocked out, when he may be far away: the time starts once he is back at
/// the raiders, or could have been.</item>
/// <item>It starts only when he is free to act, and never while no raider is alive: the keep then falls by itself.</item>
/// <item>If it ends while he mans a ballista, while a raider is falling, or while he fights with the only raider left or with the leader of the last
/// ones, it starts again: nobody loses a battle that he is about to win.</item>
/// <item>If he can't strike down any of the raiders in his time, it is only a moment from the start: the player isn't kept in a fight without a chance.
/// Once he has beaten one, he always has his time.</item>
/// </list>
/// </remarks>
public sealed class LastStand(
    SignalBus signals, ISceneController scenes, IBattleController battle, ICharactersController characters, SquadsController squads, LastRecruits recruits,
    CourtLeader leader, LastStandTime time, Control control, Clock clock, Lifetime lifetime) : IInitializable, ITickable
{
    /// <summary>Time that is left to a hero without a chance, in seconds.</summary>
    private const float Moment = 3;

    /// <summary>Factor by which a hero may strike harder than he does without a weapon.</summary>
    private const float MaxSkill = 1.5f;

    /// <summary>Minimum time of a hero who has come back after a knockout, however many raiders he has beaten before, in seconds.</summary>
    private const float Comeback = 6;

    /// <summary>Distance to a raider within which he has reached the fight, in metres.</summary>
    private const float FightDistance = 6;

    /// <summary>Factor for the time of the straight way to the nearest raider, and seconds on top of it, after which he could have been there.</summary>
    private const float Detour = 1.5f, Hesitation = 2;

    /// <summary>Whether the countdown starts as soon as the hero is free to act and an enemy is alive, unless he has soldiers by then.</summary>
    private bool _isDue;
    private bool _hasDiedAlone;

    /// <summary>Whether the next countdown starts because he has beaten a raider, so that he is in the fight already.</summary>
    private bool _isRewarded;

    /// <summary>Whether the next countdown is the one after a knockout.</summary>
    private bool _isComeback;

    /// <summary>Game time at which the next countdown starts even if he has not reached the raiders; null until he sets out.</summary>
    private double? _latestStart;
    private int _enemyCount;

    public bool IsRunning => time.IsRunning;

    /// <summary>Whether the battle ends with the hero's next death, unless he gets soldiers before.</summary>
    public bool IsLastChance => _hasDiedAlone && !HasSoldiers;

    /// <summary>Whether soldiers fight on the island besides the hero.</summary>
    public bool HasSoldiers => characters.Players.Any(static fighter => !fighter.IsMainPlayer);

    private bool HasEnemies => characters.Enemies.Any(static raider => !raider.IsDeath);
    private bool IsRaiderFalling => characters.Enemies.Any(static raider => raider.IsDeath);
    private bool IsFinishing => characters.PlayerMain?.Blackboard is { } hero
        && (characters.Enemies.Count == 1 && (hero.Target.Present is not null || hero.TargetBuilding.Present is not null)
            || hero.Target.Present is { } raider && leader.IsDecisive(raider));
    private bool IsHeroFree => characters.PlayerMain is { IsDeath: false } && control.IsFree(Controls.Movement);

    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            return;
        signals.GetStream<SignalPlayersSoldiersOver>().AsUnitObservable().Merge(squads.OnBattleBegin)
            .Where(_ => !IsRunning && !recruits.IsOffered).Subscribe(_ => _isDue = true).TiedTo(lifetime);
        signals.GetStream<SignalBattleComplete>().Subscribe(signal =>
        {
            if (signal.IsWin)
                Stop();
            // He may fall on his way, before the countdown has begun.
            else if (IsRunning || _latestStart is not null || IsLastChance)
                HandleHeroDeath();
        }).TiedTo(lifetime);
    }

    public void Tick()
    {
        int fallen = _enemyCount - characters.Enemies.Count;
        _enemyCount = characters.Enemies.Count;
        if (IsRunning && fallen > 0)
        {
            Stop();
            time.Reward(fallen);
            _isDue = _isRewarded = true;
        }
        else if (IsRunning && HasSoldiers)
        {
            Stop();
            time.Reset();
        }
        if (_isDue)
            Begin();
    }

    private void Begin()
    {
        if (battle.Outcome != BattleOutcome.Open || !HasEnemies || !IsHeroFree)
            return;
        bool hasChance = time.IsEarned || HasChance();
        if (!HasSoldiers && hasChance && !_isRewarded && IsOnHisWay())
            return;
        float seconds = _isComeback ? MathF.Max(time.Next, Comeback) : time.Next;
        (_isDue, _isRewarded, _isComeback, _latestStart) = (false, false, false, null);
        if (!HasSoldiers)
            time.Start(hasChance ? seconds : MathF.Min(Moment, seconds), End);
    }

    /// <summary>Whether the hero still needs time to get to the nearest raider.</summary>
    private bool IsOnHisWay()
    {
        var hero = characters.PlayerMain!;
        float distance = characters.Enemies.Where(static raider => !raider.IsDeath)
            .Min(raider => CharactersHelper.FlatDistance(hero.Transform.Position, raider.Transform.Position));
        _latestStart ??= clock.Time + distance / hero.SpeedMove * Detour + Hesitation;
        return distance > FightDistance && clock.Time < _latestStart;
    }

    /// <summary>Whether the hero can strike down one of the raiders before the time ends.</summary>
    private bool HasChance()
    {
        var hero = characters.PlayerMain!;
        float damage = hero.DamageCharacters / hero.AttackSpeed * time.Next * MaxSkill;
        return characters.Enemies.Any(raider => raider.Blackboard.CurrentHealth.Value <= damage * hero.CharacterData.GetFactorAgainst(raider.CharacterData));
    }

    private void HandleHeroDeath()
    {
        if (_hasDiedAlone)
        {
            End();
            return;
        }
        Stop();
        _isDue = _isComeback = _hasDiedAlone = true;
    }

    private void Stop()
    {
        (_isDue, _latestStart) = (false, null);
        time.Stop();
    }

    private void End()
    {
        Stop();
        // Recruits or other soldiers may have arrived.
        if (recruits.AreHired || HasSoldiers)
            return;
        if (!HasEnemies || characters.PlayerMain is { IsDeath: false } && (!control.IsFree(Controls.Movement) || IsFinishing || IsRaiderFalling))
            _isDue = true;
        else if (!recruits.Offer())
            battle.Lose();
    }
}
