using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters;

/// <summary>The blows of a character, from drawing the weapon that suits the target to the hit.</summary>
internal sealed class CharacterAttack(CharacterView character, CharacterWeapon weapon, CharacterHarvest harvest)
{
    /// <summary>
    /// A part of the name of the longest blow. Characters without a weapon selector play all blows as fast as this one has to be to end before the next.
    /// </summary>
    private const string UnarmedAttackClip = "Attack Fast";

    private GameConfig _config = null!;
    private ISceneController _scenes = null!;
    private Action? _strike;

    // The targets of the running blow. The graph may have chosen others by the time the blow lands.
    private Link<OcBuildingTarget> _building;
    private Link<CharacterView> _enemy;
    private Link<CollectedResource> _resource;

    /// <summary>Damage of one blow to characters and buildings.</summary>
    private float Damage
    {
        get
        {
            float damage = character.DamageCharacters;
            if (character.IsEnemy)
                damage *= _config.GetIslandsTableData().GetEnemyAttackMultiplier(_scenes.CurrentLevelIndex);
            return weapon.Held?.WeaponData is { } held ? damage * held.SpeedAnimationModifier * held.AdditionalAttackModifier : damage;
        }
    }

    private CharacterBlackboard Board => character.Blackboard;

    /// <summary>Only the hero and harvesters gather, and only while they have no building to strike.</summary>
    private CollectedResource? Resource
        => _building.Value is null && (character.IsMainPlayer || character.Entity.HasCharacterResourceHarvest) ? _resource.Value : null;

    public void Construct(GameConfig config, ISceneController scenes) => (_config, _scenes) = (config, scenes);

    /// <summary>Begins a blow at the targets that the graph has chosen.</summary>
    /// <param name="trigger">Only for characters that can't hold a weapon: a weapon names its own trigger.</param>
    public void Begin(string trigger = "")
    {
        if (harvest.IsCollecting)
            return;
        _building = Board.TargetBuilding.Value;
        _enemy = Board.Target.Value;
        _resource = Board.ResourceObject.Value;
        Board.AttackSpeed.Value = character.AttackSpeed;
        if (!weapon.CanHoldWeapons)
            Play(trigger, UnarmedAttackClip);
        else if (Choose() is { } chosen)
            weapon.Draw(chosen, _strike ??= StrikeWithWeapon);
    }

    /// <summary>Called at the moment of the clip at which the blow lands.</summary>
    public void OnAttackEvent()
    {
        if (weapon.AttackSettings is not { ShouldSkipAnimationAttackEvent: true })
            Land();
    }

    private WeaponData? Choose()
    {
        if (_building.Value is { } building)
            return weapon.ChooseAgainst(building.Entity);
        if (Resource is { } resource)
            return weapon.ChooseFor(resource);
        return weapon.ChooseAgainst(_enemy.Value is { OcBuildingTarget: { IsNonDestructable: false } defended } ? defended.Entity : _enemy.Value?.Entity);
    }

    private void StrikeWithWeapon()
    {
        if (weapon.Held is { } held && harvest.TryBegin(Resource))
            Play(held.WeaponData.AnimationTrigger, held.WeaponData.AnimationClipName);
    }

    private void Play(string trigger, string clip)
    {
        if (weapon.AttackSettings is { ShouldSkipAnimationAttackEvent: true })
            Land();
        foreach (var helper in character.AnimationHelpers)
            helper.RecalculateAttackTime(character.AttackSpeed, clip);
        character.ApplyAnimationTrigger(trigger);
    }

    /// <summary>
    /// Strikes one target: the building if there is one, otherwise the resource, otherwise the enemy or the destructible building that it defends.
    /// </summary>
    private void Land()
    {
        if (character.IsDeath)
            return;
        weapon.PutAwayLater();
        if (_building.Value is { } building)
            Strike(building);
        else if (Resource is { } resource)
            harvest.Strike(resource);
        else if (_enemy.Value is { OcBuildingTarget: { IsNonDestructable: false } defended })
            Strike(defended);
        else if (_enemy.Value is { } enemy)
            Strike(enemy);
    }

    private void Strike(OcBuildingTarget building)
    {
        if (DistanceTo(building) - building.AttackDistanceOffset <= Board.AttackDistance.Value)
            weapon.AttackSettings?.Attack(character, building, Damage, null, weapon.Held);
    }

    private void Strike(CharacterView enemy)
    {
        if (DistanceTo(enemy) > Board.AttackDistance.Value)
            return;
        float factor = Board.PriorityTarget.Present is null ? 1 : Board.PriorityTargetAttackMultiplier.Value;
        weapon.AttackSettings?.Attack(character, enemy, Damage * factor, null, weapon.Held);
    }

    private float DistanceTo(Component target) => Vector3.Distance(character.Transform.Position, target.Transform.Position);
}
