using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>
/// The tavern. On an enemy's island, its squad waits until the player hires it, for a ticket or an advert. The soldiers greet him and fight from the
/// beginning of the battle on, or at once when it has already begun.
/// </summary>
public sealed class OcHireRecruits : Role<OcHireRecruits, HireRecruitsComponent>
{
    private const float GreetingDelay = .25f, GreetingTime = 1.8f;

    private readonly List<CharacterView> _recruits = [];
    private ISceneController _scenes = null!;
    private SquadsController _squads = null!;
    private ICharactersController _characters = null!;
    private PoolController _pool = null!;
    private SignalBus _signals = null!;
    private TweenSystem _tweens = null!;
    private UiRecruitsRewardPresenter _offer = null!;

    /// <summary>The zone in which the hero is offered the recruits.</summary>
    public required TriggerZone ActivateTriggerZone { get; init; }

    /// <summary>Where hired recruits wait for the battle.</summary>
    public required SceneObject SquadFormationsBattleRoot { get; init; }

    public bool IsHire { get; private set; }

    /// <summary>Whether living recruits wait here who aren't hired yet.</summary>
    public bool CanBeHired => !IsHire && Recruits.Any();

    /// <summary>Whether hired recruits are alive; they may still be on their way.</summary>
    public bool HasHiredRecruits => IsHire && Recruits.Any();

    private OcProductionAdvancedCharacter Production => Entity.ProductionAdvancedCharacter.Data;
    private IEnumerable<CharacterView> Recruits => _recruits.Where(static recruit => recruit is { IsGone: false, IsDeath: false });

    public void Construct(
        ISceneController scenes, SquadsController squads, ICharactersController characters, PoolController pool, SignalBus signals, TweenSystem tweens,
        UiRecruitsRewardPresenter offer)
        => (_scenes, _squads, _characters, _pool, _signals, _tweens, _offer) = (scenes, squads, characters, pool, signals, tweens, offer);

    /// <summary>Hires the recruits. The caller has taken the ticket or shown the advert.</summary>
    public void Hire()
    {
        IsHire = true;
        ActivateTriggerZone.Show(false);
        _tweens.GameDelay(GreetingDelay, Greet).TiedTo(this);
        _tweens.GameDelay(GreetingDelay + GreetingTime, Follow).TiedTo(this);
    }

    protected override void Init()
    {
        base.Init();
        ActivateTriggerZone.Show(false);
        _signals.GetStream<SignalLevelStart>().Take(1).Subscribe(_ => PlaceRecruits()).TiedTo(this);
    }

    private void PlaceRecruits()
    {
        if (!_scenes.IsTravelLevel || Production is not { GetMaxUnits: > 0 and var count, Character: { } kind, SquadFormation: { } formation })
            return;
        formation.SetMaxCountIndicators(count);
        for (int i = 0; i < count; i++)
        {
            if (_squads.SpawnCharacterInSquadFormation(kind, formation.GetFreeIndicator()!.Transform.Position, spendResources: false, formation) is { } recruit)
                _recruits.Add(recruit);
        }
        foreach (var recruit in _recruits)
            _characters.DisableCharacterLogic(recruit, removeFromLists: true);
        ActivateTriggerZone.Show(true);
        ActivateTriggerZone.OnActivate.Subscribe(_ => _offer.Open(Entity)).TiedTo(this);
        ActivateTriggerZone.OnDeactivate.Subscribe(_ => _offer.CloseUnlessLastHope()).TiedTo(this);
        _offer.OnReward.Where(entity => entity == Entity).Subscribe(_ => Hire()).TiedTo(this);
        _squads.OnBattleBegin.Where(_ => IsHire).Subscribe(_ => Join()).TiedTo(this);
        _signals.GetSureVictories().Subscribe(_ => Withdraw()).TiedTo(this);
    }

    /// <summary>Withdraws the offer after the victory, so that the player doesn't pay for help that he no longer needs.</summary>
    private void Withdraw()
    {
        ActivateTriggerZone.Show(false);
        _offer.Close();
    }

    private void Greet()
    {
        foreach (var recruit in Recruits)
        {
            recruit.Animator?.SetTrigger(CharacterMotions.Victory);
            _pool.ShowEffect(Production.VfxSpawnCharacter, recruit.Transform.Position);
            _signals.Fire(new SignalPlaySoundFx(recruit.CharacterData.SoundUnitSpawn));
        }
    }

    private void Follow()
    {
        if (_squads.HasBattleBegun)
            Join();
        else
            Prepare();
    }

    /// <summary>Sends the recruits to their place beside the other squads. They don't belong to the army yet.</summary>
    private void Prepare()
    {
        foreach (var recruit in Recruits)
            _characters.EnableCharacterLogic(recruit, addToLists: false);
        var place = SquadFormationsBattleRoot.Transform;
        Production.SquadFormation!.MoveTo(place.Position, place.Rotation);
    }

    private void Join()
    {
        foreach (var recruit in Recruits)
            _characters.EnableCharacterLogic(recruit, addToLists: true);
        _squads.ActivatePlayersBattleInSquadFormation(Production.SquadFormation!);
    }
}

[Game(17)]
public sealed class HireRecruitsComponent : DataComponent<OcHireRecruits>;
