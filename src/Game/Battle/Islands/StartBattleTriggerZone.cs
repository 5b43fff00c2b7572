using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Pools;
using R3;

namespace Keepshore.Game.Battle.Islands;

/// <summary>The way out to a battle: it opens the window that offers a fight or a journey, or lets the battle begin as soon as the hero passes.</summary>
public sealed class StartBattleTriggerZone : Component
{
    private readonly Subject<Unit> _onActivate = new();
    private IUiBattleActivateViewPresenter? _window;
    private BattleStart _start = null!;
    private ICharactersController _characters = null!;
    private PoolController _pool = null!;
    private GameConfig _config = null!;
    private TweenSystem _tweens = null!;
    private bool _canActivate = true;

    /// <summary>Seconds after a start in which the window stays shut.</summary>
    public float repairTime { get; init; } = 3;

    /// <summary>Where the hero stops for the window.</summary>
    public required TriggerZone TriggerZone { get; init; }

    /// <summary>Where he only passes.</summary>
    public TriggerZone? TriggerZoneAutoBattle { get; init; }

    /// <summary>Shown where the hero begins a battle that way.</summary>
    public ITemplate? FXBattleStart { get; init; }

    /// <summary>It leads to other islands.</summary>
    public bool IsZoneTravel { get; init; }

    /// <summary>The journey is chosen at once, without a press before it.</summary>
    public bool OpensMap { get; init; }

    /// <summary>Nobody gets here before it stands.</summary>
    public BuildingView? Way { get; init; }

    /// <summary>A battle or a journey was begun from here.</summary>
    public Observable<Unit> OnActivate => _onActivate;

    public bool IsAutoBattle => !IsZoneTravel && _config.combatStartByTriggerZone && TriggerZoneAutoBattle is not null;

    public void Construct(
        BattleStart start, ICharactersController characters, PoolController pool, GameConfig config, TweenSystem tweens, IUiBattleActivateViewPresenter? window = null)
        => (_start, _characters, _pool, _config, _tweens, _window) = (start, characters, pool, config, tweens, window);

    /// <summary>The player has begun a battle or a journey in the window.</summary>
    public void Activate()
    {
        _canActivate = false;
        _onActivate.OnNext(Unit.Default);
        _tweens.GameDelay(repairTime, () => _canActivate = true).TiedTo(this);
    }

    public void ActivateTriggerZone()
    {
        if (_canActivate)
            _window?.Open(this, IsZoneTravel);
    }

    public void DeactivateTriggerZone() => _window?.Close();

    protected override void OnStarted()
    {
        if (Way is null)
            TriggerZone.Show(!IsAutoBattle);
        else
            TriggerZone.ShowAt(Way, static level => level > 0);
        TriggerZoneAutoBattle?.Show(IsAutoBattle);
        TriggerZone.OnActivate.Subscribe(_ => ActivateTriggerZone()).TiedTo(this);
        TriggerZone.OnDeactivate.Subscribe(_ => DeactivateTriggerZone()).TiedTo(this);
        TriggerZoneAutoBattle?.OnActivate.Subscribe(_ => ActivateTriggerZoneAutoBattle()).TiedTo(this);
    }

    /// <summary>Once for each level.</summary>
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

/// <summary>The window that offers a battle or a journey.</summary>
public interface IUiBattleActivateViewPresenter
{
    void Open(StartBattleTriggerZone startBattleTrigger, bool isTravel);

    void Close();
}

/// <summary>Sends everybody into battle, whoever asks for it.</summary>
public sealed class BattleStart(ICharactersController characters, ISquadsController squads, IBuildingsProvider buildings)
{
    public void BattleActivateLogic()
    {
        squads.ActivatePlayersBattleNonSquadFormation();
        characters.ActivateAllEnemies();
        foreach (var yard in buildings.GetProductionsCharacter())
            March(yard.ProductionCharacter.Data);
        foreach (var barracks in buildings.GetProductionsAdvanceCharacter())
        {
            // Recruits march when they are hired.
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
