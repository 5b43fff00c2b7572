using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Battle.Islands;

/// <summary>The start of a battle or a journey. When the hero stops there, a button appears. A battle can also start as soon as he passes.</summary>
public sealed class StartBattleTriggerZone : Component
{
    private readonly Subject<Unit> _onActivate = new();
    private UiBattleActivateViewPresenter _offer = null!;
    private BattleStart _start = null!;
    private ICharactersController _characters = null!;
    private PoolController _pool = null!;
    private GameConfig _config = null!;
    private TweenSystem _tweens = null!;
    private bool _canActivate = true;

    /// <summary>Whether the hero has come back too early, and stands there until the button can appear.</summary>
    private bool _isAwaited;

    /// <summary>Seconds after a press of the button until it can appear again.</summary>
    public float repairTime { get; init; } = 3;

    /// <summary>The zone in which the hero has to stop.</summary>
    public required TriggerZone TriggerZone { get; init; }

    /// <summary>The zone that starts the battle when the hero passes through it.</summary>
    public TriggerZone? TriggerZoneAutoBattle { get; init; }

    /// <summary>Effect at the hero when he starts a battle by passing.</summary>
    public ITemplate? FXBattleStart { get; init; }

    /// <summary>Whether the zone leads to other islands.</summary>
    public bool IsZoneTravel { get; init; }

    /// <summary>The building that leads here. Until it is built, the zone is closed.</summary>
    public BuildingView? RequiredBuilding { get; init; }

    /// <summary>Emits when a battle starts from here, and when the button opens the map.</summary>
    public Observable<Unit> OnActivate => _onActivate;

    public bool IsAutoBattle => !IsZoneTravel && _config.combatStartByTriggerZone && TriggerZoneAutoBattle is not null;

    public void Construct(
        BattleStart start, ICharactersController characters, PoolController pool, GameConfig config, TweenSystem tweens,
        UiBattleActivateViewPresenter offer)
        => (_start, _characters, _pool, _config, _tweens, _offer) = (start, characters, pool, config, tweens, offer);

    /// <summary>Called when the player has pressed the button.</summary>
    public void Activate()
    {
        _canActivate = false;
        _onActivate.OnNext(Unit.Default);
        _tweens.GameDelay(repairTime, Repair).TiedTo(this);
    }

    protected override void OnStarted()
    {
        // Without the map, the boat on an island would only bring the hero to the same island again.
        if (RequiredBuilding is null)
            TriggerZone.Show(IsZoneTravel ? _config.gameMapEnable : !IsAutoBattle);
        else
            TriggerZone.ShowAt(RequiredBuilding, static level => level > 0);
        TriggerZoneAutoBattle?.Show(IsAutoBattle);
        TriggerZone.OnActivate.Subscribe(_ => Offer()).TiedTo(this);
        TriggerZone.OnDeactivate.Subscribe(_ => Withdraw()).TiedTo(this);
        TriggerZoneAutoBattle?.OnActivate.Subscribe(_ => ActivateTriggerZoneAutoBattle()).TiedTo(this);
    }

    private void Offer()
    {
        _isAwaited = !_canActivate;
        if (_canActivate)
            _offer.Open(this, IsZoneTravel);
    }

    private void Withdraw()
    {
        _isAwaited = false;
        _offer.Close();
    }

    private void Repair()
    {
        _canActivate = true;
        if (_isAwaited)
            Offer();
    }

    /// <summary>Starts the battle, once per level.</summary>
    private void ActivateTriggerZoneAutoBattle()
    {
        if (!_canActivate)
            return;
        _canActivate = false;
        TriggerZoneAutoBattle!.Show(false);
        _start.BattleActivateLogic();
        _onActivate.OnNext(Unit.Default);
        if (_characters.PlayerMain is { } hero)
            _pool.ShowEffect(FXBattleStart, hero.Transform.Position);
    }
}

/// <summary>Lets the player's men fight as soon as the hero leaves a zone, without waking the enemies.</summary>
public sealed class AutoStartBattleTriggerZone(TriggerZone triggerZone) : Component
{
    public void Construct(SquadsController squads)
        => triggerZone.OnDeactivate.Subscribe(_ => squads.ActivatePlayersBattleNonSquadFormation()).TiedTo(this);
}

/// <summary>Sends all soldiers and enemies into battle.</summary>
public sealed class BattleStart(ICharactersController characters, SquadsController squads, IBuildingsProvider buildings)
{
    public void BattleActivateLogic()
    {
        squads.ActivatePlayersBattleNonSquadFormation();
        characters.ActivateAllEnemies();
        foreach (var yard in buildings.GetProductionsCharacter())
            March(yard.ProductionCharacter.Data);
        foreach (var barracks in buildings.GetProductionsAdvanceCharacter())
        {
            // Recruits join by themselves if they were hired. Otherwise, they stay at the tavern.
            if (!barracks.HasHireRecruits)
                March(barracks.ProductionAdvancedCharacter.Data);
        }
    }

    private void March(SoldierProduction production)
    {
        if (production.SquadFormation is { } squad)
            squads.ActivatePlayersBattleInSquadFormation(squad);
    }
}
