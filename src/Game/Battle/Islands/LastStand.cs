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
/// Gives the hero who stands alone on an island a little time, whether his soldiers have fallen or never came. If nothing turns the battle
/// until then, and no recruits can be hired, it is lost. He has that time anew with each raider who falls, a little less each time, so that he
/// can end a battle alone but not win a whole one. When he is knocked out he comes back once with all of it. The time runs only while he is
/// free to act: whoever lies on the ground or shoots with a ballista has it afterwards. Nobody loses to empty huts: as long as no enemy lives,
/// he may tear them down alone.
/// </summary>
public sealed class LastStand(
    SignalBus signals, GameConfig config, ISceneController scenes, IBattleController battle, ICharactersController characters, ISquadsController squads, IBuildingsProvider buildings,
    Control control, TweenSystem tweens, Lifetime lifetime, UiRecruitsRewardPresenter? recruits = null) : IInitializable, ITickable
{
    /// <summary>Seconds that each fallen raider takes from the time for the next one.</summary>
    private const float Tiring = 2;

    private readonly Subject<float> _onChange = new();
    private Tween _countdown;

    /// <summary>Seconds of the next count, and seconds that a raider's fall is worth.</summary>
    private float _next = config.defeatTravelDelayTime, _worth = config.defeatTravelDelayTime;
    private bool _isDue;
    private bool _wasKnockedOut;
    private int _enemies;

    /// <summary>Tells the seconds that are left when the count begins, and 0 when it is over.</summary>
    public Observable<float> OnChange => _onChange;

    public bool IsRunning => _countdown.IsRunning;

    private bool HasEnemies => characters.Enemies.Count > 0;

    private bool HasSoldiers => characters.Players.Any(static fighter => !fighter.IsMainPlayer);

    private bool IsHeroFree => characters.PlayerMain is { IsDeath: false } && control.IsFree(Controls.Movement);

    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            return;
        signals.GetStream<SignalPlayersSoldiersOver>().AsUnitObservable().Merge(squads.OnBattleBegin)
            .Where(_ => !IsRunning && recruits?.IsShow() != true).Subscribe(_ => _isDue = true).TiedTo(lifetime);
        signals.GetStream<SignalBattleComplete>().Subscribe(signal =>
        {
            if (signal.IsWin)
                Stop();
            else if (IsRunning)
                FallAlone();
        }).TiedTo(lifetime);
    }

    public void Tick()
    {
        bool hasFallen = characters.Enemies.Count < _enemies;
        _enemies = characters.Enemies.Count;
        if (IsRunning && hasFallen)
        {
            Stop();
            (_isDue, _next) = (true, _worth -= Tiring);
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

    private void FallAlone()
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
        // Others may have come to help.
        if (inn is { HireRecruits.Data.Helps: true } || HasSoldiers)
            return;
        if (characters.PlayerMain is { IsDeath: false } && !control.IsFree(Controls.Movement))
            _isDue = true;
        else if (inn is { HireRecruits.Data.CanHelp: true } && recruits is not null)
            Offer(recruits, inn);
        else
            battle.Lose();
    }

    /// <summary>The hero stands where the recruits wait. If he lies on the ground, he comes back there anyway.</summary>
    private void Offer(UiRecruitsRewardPresenter offer, GameEntity inn)
    {
        if (characters.PlayerMain is { IsDeath: false })
            characters.RespawnMainCharacter();
        offer.OpenAfterDefeat(inn);
        offer.OnCloseWithOutReward.TakeUntil(offer.OnReward).Take(1).Subscribe(_ => battle.Lose()).TiedTo(lifetime);
    }
}
