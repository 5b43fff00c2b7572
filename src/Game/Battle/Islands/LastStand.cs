using Keepshore.Engine.Cameras;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// Gives a hero without soldiers on an island a limited time, whether his soldiers have fallen or never came. If nothing changes the battle
/// until then and no recruits can be hired, it is lost. Each fallen raider restarts the time, a little shorter each time, so that the hero can
/// finish a battle alone but not win a whole one. After his first death, and after hired recruits have fallen, he has the full time again. The
/// time runs only while he is free to act: while he is dead or mans a ballista, it waits. It never runs when no enemy is alive, so he may tear
/// down the remaining buildings alone.
/// </summary>
public sealed class LastStand(
    SignalBus signals, GameConfig config, ISceneController scenes, IBattleController battle, ICharactersController characters, ISquadsController squads, IBuildingsProvider buildings,
    Control control, TweenSystem tweens, Lifetime lifetime, UiRecruitsRewardPresenter? recruits = null) : IInitializable, ITickable
{
    /// <summary>Seconds by which each fallen raider shortens the next countdown.</summary>
    private const float TimePenalty = 2;

    private readonly Subject<float> _onChange = new();
    private Tween _countdown;

    /// <summary>Duration of the next countdown, and of the one after the latest fallen raider, in seconds.</summary>
    private float _next = config.defeatTravelDelayTime, _nextAfterRaider = config.defeatTravelDelayTime;
    private bool _isDue;
    private bool _wasKnockedOut;
    private int _enemies;

    /// <summary>Emits the remaining seconds when the countdown starts, and 0 when it stops.</summary>
    public Observable<float> OnChange => _onChange;

    public bool IsRunning => _countdown.IsRunning;

    private bool HasEnemies => characters.Enemies.Count > 0;

    private bool HasSoldiers => characters.Players.Any(static fighter => !fighter.IsMainPlayer);

    private bool IsHeroFree => characters.PlayerMain is { IsDeath: false } && control.IsFree(Controls.Movement);

    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            return;
        signals.GetStream<SignalPlayersSoldiersOver>().Subscribe(_ => _next = _nextAfterRaider = config.defeatTravelDelayTime).TiedTo(lifetime);
        signals.GetStream<SignalPlayersSoldiersOver>().AsUnitObservable().Merge(squads.OnBattleBegin)
            .Where(_ => !IsRunning && recruits?.IsShow() != true).Subscribe(_ => _isDue = true).TiedTo(lifetime);
        signals.GetStream<SignalBattleComplete>().Subscribe(signal =>
        {
            if (signal.IsWin)
                Stop();
            else if (IsRunning)
                HandleHeroDeath();
        }).TiedTo(lifetime);
    }

    public void Tick()
    {
        bool hasFallen = characters.Enemies.Count < _enemies;
        _enemies = characters.Enemies.Count;
        if (IsRunning && hasFallen)
        {
            Stop();
            (_isDue, _next) = (true, _nextAfterRaider -= TimePenalty);
        }
        else if (IsRunning && HasSoldiers)
        {
            Stop();
        }
        if (_isDue)
            Begin();
    }

    private void Begin()
    {
        if (battle.Outcome != BattleOutcome.Open || !HasEnemies || !IsHeroFree)
            return;
        _isDue = false;
        if (HasSoldiers)
            return;
        _countdown = tweens.RealDelay(_next, End).TiedTo(lifetime);
        _onChange.OnNext(_next);
    }

    private void HandleHeroDeath()
    {
        if (_wasKnockedOut)
        {
            End();
            return;
        }
        Stop();
        _isDue = _wasKnockedOut = true;
        _next = config.defeatTravelDelayTime;
    }

    private void Stop()
    {
        _isDue = false;
        _countdown.Kill();
        _onChange.OnNext(0);
    }

    private void End()
    {
        Stop();
        var inn = buildings.GetHireRecruit();
        // Recruits or other soldiers may have arrived.
        if (inn is { HireRecruits.Data.HasHiredRecruits: true } || HasSoldiers)
            return;
        if (characters.PlayerMain is { IsDeath: false } && !control.IsFree(Controls.Movement))
            _isDue = true;
        else if (inn is { HireRecruits.Data.CanBeHired: true } && recruits is not null)
            Offer(recruits, inn);
        else
            battle.Lose();
    }

    /// <summary>Offers recruits at the hero's starting point, where they wait. A dead hero returns there anyway.</summary>
    private void Offer(UiRecruitsRewardPresenter offer, GameEntity inn)
    {
        if (characters.PlayerMain is { IsDeath: false })
            characters.RespawnMainCharacter();
        offer.OpenAfterDefeat(inn);
        offer.OnCloseWithOutReward.TakeUntil(offer.OnReward).Take(1).Subscribe(_ => battle.Lose()).TiedTo(lifetime);
    }
}
