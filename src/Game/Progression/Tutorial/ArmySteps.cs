using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Soldiers;

namespace Keepshore.Game.Progression.Tutorial;

/// <summary>Requires the hero to take a lesson.</summary>
public sealed class TsUnitUpgrade : PointingStep
{
    private IUpgradeSequenceController _upgrades = null!;

    public required SceneObject targetForIndicator { get; init; }

    /// <summary>Whether a lesson that he took before also counts.</summary>
    public bool shouldCheckOnActivate { get; init; }

    public void Construct(IUpgradeSequenceController upgrades) => _upgrades = upgrades;

    protected override void ActivateStep()
    {
        if (shouldCheckOnActivate && _upgrades.UpgradesCharacter is { Count: > 0 })
        {
            Complete();
            return;
        }
        PointAt(targetForIndicator);
        _upgrades.OnCharacterUpgrade.Subscribe(_ => Complete()).TiedTo(Disposable);
    }
}

/// <summary>
/// Requires a number of soldiers. One is enough when the player starts a battle, since he then knows what they are for.
/// </summary>
public sealed class TsSquadPlayerActivate : PointingStep
{
    private ICharactersController _characters = null!;
    private IBuildingsProvider _buildings = null!;

    /// <summary>Id of the kind of soldier; any kind counts when null.</summary>
    public string? targetCharacter { get; init; }

    public int countTargetCharacters { get; init; } = 4;

    /// <summary>Whether the step completes at once if there are enough soldiers already.</summary>
    public bool shouldCheckOnActivate { get; init; }

    public void Construct(ICharactersController characters, IBuildingsProvider buildings) => (_characters, _buildings) = (characters, buildings);

    protected override void ActivateStep()
    {
        if (FindSquad() is not { } squad)
        {
            Skip($"{nameof(TsSquadPlayerActivate)} error not found produce zone");
            return;
        }
        int count = _characters.Players.Count(IsCounted);
        if (shouldCheckOnActivate && count >= countTargetCharacters)
        {
            Complete();
            return;
        }
        PointAt(squad.Object);
        Scene.FindAll<StartBattleTriggerZone>().Find(static zone => !zone.IsZoneTravel)?.OnActivate.Where(_ => _characters.Players.Count > 1)
            .Subscribe(_ => Complete()).TiedTo(Disposable);
        _characters.OnCreateCharacter.Where(IsCounted).Subscribe(_ =>
        {
            if (++count >= countTargetCharacters)
                Complete();
        }).TiedTo(Disposable);
    }

    private SquadFormation? FindSquad()
    {
        foreach (var barracks in _buildings.GetProductionsAdvanceCharacter())
        {
            if (barracks.Building.Level > 0)
                return barracks.ProductionAdvancedCharacter.Data.SquadFormation;
        }
        return null;
    }

    private bool IsCounted(CharacterView soldier)
        => soldier is { IsEnemy: false, IsMainPlayer: false, IsBot: false } && (targetCharacter is null || soldier.CharacterDataId == targetCharacter);
}

/// <summary>Requires the player to start a battle or a journey.</summary>
public sealed class TsBattleActivate : PointingStep
{
    private UiBattleActivateViewPresenter _start = null!;
    private UiBattleActivateMapViewPresenter _map = null!;

    public required SceneObject targetIndicator { get; init; }
    public bool isTravel { get; init; }

    public void Construct(UiBattleActivateViewPresenter start, UiBattleActivateMapViewPresenter map) => (_start, _map) = (start, map);

    protected override void ActivateStep()
    {
        if (_start.HasActivate)
        {
            Complete();
            return;
        }
        PointAt(targetIndicator);
        // No arrow is needed while the map covers the screen.
        _map.OnShow.Subscribe(_ => Indicator?.Show(false)).TiedTo(Disposable);
        _map.OnHide.Subscribe(_ => Indicator?.Show(true)).TiedTo(Disposable);
        (isTravel ? _start.OnTravelActivate : _start.OnBattleActivate).Subscribe(_ => Complete()).TiedTo(Disposable);
    }
}

/// <summary>Requires a camp to be defeated.</summary>
public sealed class TsAttackSquad : PointingStep
{
    private ICharactersController _characters = null!;

    public required Squad targetSquad { get; init; }

    public void Construct(ICharactersController characters) => _characters = characters;

    protected override void ActivateStep()
    {
        if (IsDefeated())
        {
            Complete();
            return;
        }
        PointAt(targetSquad.Object);
        _characters.OnDeathCharacter.Where(character => character.IsEnemy && IsDefeated()).Subscribe(_ => Complete()).TiedTo(Disposable);
    }

    private bool IsDefeated() => _characters.GetCharactersEnemyInSquad(targetSquad).Count == 0;
}

/// <summary>
/// Ends the tutorial when the battle is won, and leads to the zone where the island is captured. It reacts to the victory even if
/// its turn hasn't come.
/// </summary>
public sealed class TsCompleteLevel : PointingStep
{
    public required TriggerZone completeTriggerZone { get; init; }

    public void Construct(SignalBus signals)
    {
        signals.GetVictories().Take(1).Subscribe(_ =>
        {
            PointAt(completeTriggerZone.Object);
            signals.Fire(new SignalCompleteTutorialSteps(this));
        }).TiedTo(this);
        completeTriggerZone.OnActivate.Subscribe(_ => Complete()).TiedTo(this);
    }

    protected override void ActivateStep() => Complete();

    /// <summary>Does nothing: the arrow stays until the zone disappears.</summary>
    protected override void CompleteStep()
    {
    }
}
