using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Characters;

/// <remarks>The members through which the game reaches the parts of a character.</remarks>
public sealed partial class CharacterView : IAttacking, ITargetDamage
{
    // Stats

    public float SpeedMove => Blackboard.SpeedMove.Value;
    public float CurrentNormalizedSpeed => Blackboard.CurrentNormalizedSpeed.Value;
    public float DamageCharacters => Blackboard.DamageCharacters.Value;
    public float DamageObjects => Blackboard.DamageObjects.Value;
    public float MaxHealth => Blackboard.MaxHealth.Value;

    /// <summary>Maximum number of pieces that it can carry.</summary>
    public int MaxStack => Blackboard.MaxStack.Value;

    public bool IsDeath => Blackboard.IsDeath.Value;

    /// <summary>The hero's level in each lesson.</summary>
    public IReadOnlyList<UpgradeSequenceDto> UpgradeSequenceDtoList => _stats.LessonLevels;

    public int GetUpgradeLevelByType(EUpgradeSequenceType type) => _stats.GetLevel(type);

    /// <summary>Sets a stat to its value without gear. If it is the hero's damage, health or speed, his gear is then applied to it.</summary>
    public void SetUpgradeSequenceType(EUpgradeSequenceType type, float value) => _stats.Set(type, value);

    /// <summary>Multiplies a soldier's damage by the factor for a level in <see cref="CharacterUpgradeData"/>.</summary>
    public void UpgradeDamage(int level) => _stats.UpgradeDamage(level);

    /// <summary>Sets a worker's damage to resource objects.</summary>
    public void SetDamageObjects(float value) => Blackboard.DamageObjects.Value = value;

    /// <summary>Returns the hero's damage to resource objects from the tools of a slot and from his lessons for them.</summary>
    public float GetItemBonusObjectDamageAdd(string slot) => _stats.GetToolDamage(slot);

    /// <inheritdoc cref="CharacterStats.GetGearFactor"/>
    public float GetGearFactor(EUpgradeSequenceType type) => _stats.GetGearFactor(type);

    // Health

    public SceneObject TargetGo => Object;

    public Vector3 GetTargetPoint() => Transform.Position + new Vector3(0, IsMainPlayer ? 1.5f : 1, 0);

    public ReactiveProperty<float> Health => _health.Health;

    /// <summary>Fires at every hit.</summary>
    public Observable<DamageData> OnDamage => _health.OnDamage;

    /// <summary>The last attacker: a character or a building; null when there was none.</summary>
    public IAttacking? DamagingLast => _health.DamagingLast;

    public void ApplyDamage(DamageData data, bool isBaseTarget) => _health.Hit(_stats.Soften(data));

    /// <summary>Changes nothing while the character is invulnerable.</summary>
    public void SetHealth(float value) => _health.Set(value);

    public void RestoreHp() => _health.Restore();

    /// <summary>Makes the character invulnerable for some seconds from now on, even when it already is.</summary>
    public void SetInvulnerabilityDamage() => _health.Shield();

    public void DeathSelf() => _health.Kill();

    // Attack

    public Transform AttackingTransform => Transform;
    public Transform? BulletSpawnPoint => (GetCurrentWeaponModelData()?.WeaponSelectorData.BulletSpawnPoint ?? BulletSpawnRoot)?.Transform;
    public bool ShouldIgnoreRaycastToTarget => GetAttackSetting()?.ShouldIgnoreRaycastToTarget == true;

    /// <summary>Seconds per blow with the weapon in its hand.</summary>
    public float AttackSpeed => _stats.GetAttackSpeed(GetCurrentWeaponModelData()?.WeaponData);

    /// <summary>Whether a weapon is being drawn or put away.</summary>
    public bool IsBlockAttackTimer => _weapon.IsChanging;

    /// <summary>The weapon that it uses unless its target needs another one.</summary>
    public WeaponData? DefaultWeapon => _weapon.Default;

    public WeaponView? GetCurrentWeaponModelData() => _weapon.Held;

    /// <summary>How it strikes: as the weapon in its hand does, otherwise as its kind does. Null when it can't strike.</summary>
    public IAttackSettings? GetAttackSetting() => _weapon.AttackSettings;

    /// <summary>Begins a blow when the graph asks for one. A weapon in the hand names its own trigger.</summary>
    public void SetAnimationTrigger(string trigger = "") => _attack.Begin(trigger);

    public void PlayFeedbackAttack() => Play(FeedbackAttack);

    public void SetDefaultWeapon(WeaponData weapon) => _weapon.SetDefault(weapon);

    // Work

    /// <summary>Whether it may work there, and has the tool for it.</summary>
    public bool CanWorkAt(CollectedResource resource)
        => resource.CheckApplyDamageCondition(this, isBaseTarget: false) && (!_weapon.CanHoldWeapons || _weapon.ChooseFor(resource) is not null);

    /// <summary>Whether the hero was told that he may not work here yet, and is still there.</summary>
    public bool HasBlockCollectedResource => _harvest.IsRefused;

    // Load

    /// <summary>The carried pieces from the bottom up.</summary>
    public IReadOnlyList<LootAnimation> Stack => _stack.Pieces;

    /// <summary>The value of each piece that lands on the back.</summary>
    public Observable<CurrencyAmount> OnStack => _stack.OnStack;

    public bool CanStack() => _stack.CanStack;

    public bool IsEmptyStack() => _stack.Pieces.Count == 0;

    /// <summary>Whether it carries something and no job is moving pieces.</summary>
    public bool CanDrop() => !IsEmptyStack() && !_loading.IsRunning;

    public bool TryTake(LootAnimation piece) => _stack.TryTake(piece);

    /// <summary>
    /// Puts the yield of one blow on its back as a new piece. Without room, the top piece of the same currency grows instead, if there is one.
    /// </summary>
    public void Gather(CurrencyAmount amount, Vector3 from) => _stack.Gather(amount, from);

    /// <summary>The carried pieces of a currency, the top one first.</summary>
    public IReadOnlyList<LootAnimation> GetLootAnimationsFromStackByCurrencyId(string currencyId) => _stack.GetPieces(currencyId);

    /// <summary>Detaches a piece and leaves it where it is; the pieces above it move down. The caller then owns the piece.</summary>
    public void RemoveLootFromStack(LootAnimation piece) => _stack.Remove(piece);

    /// <summary>Gives a carrier's load back to its pile, before the character is removed. The hero's load stays saved as his.</summary>
    public void ReleaseStack() => _loading.Release();

    /// <summary>Throws off the whole load, the top piece first: into the purse, or to a place on the ground.</summary>
    public void DropLoot(Vector3? target = null) => _loading.DropAll(target);

    /// <summary>
    /// Moves pieces from the top of the back to a pile; returns false when there are none, when the pile is full or while another job moves pieces.
    /// </summary>
    public bool DropLootInStockZone(StockFormation pile, Action? complete = null) => _loading.UnloadToPile(pile, complete);

    /// <summary>Moves the pieces that a stock has room for into it; returns false when there are none, or while another job moves pieces.</summary>
    /// <param name="target">The object to which the pieces fly.</param>
    public bool DropLootInStock(Stock stock, ISceneItem target) => _loading.UnloadToStock(stock, target);

    /// <summary>
    /// Loads the top pieces of a pile onto his back; returns false when there are none, when he can carry no more or while another job moves pieces.
    /// </summary>
    /// <param name="currencyIds">Only pieces of these currencies, if given.</param>
    public bool DropLootFromStockZone(
        StockFormation pile, Action? complete = null, IReadOnlyCollection<string>? currencyIds = null, Stock? target = null)
        => _loading.LoadFromPile(pile, complete, currencyIds, target);

    /// <summary>Takes an amount that flies in from a point, in as many pieces as fit. The first piece also gets the remainder.</summary>
    public void DropLootInStackWithVisualClamp(CurrencyAmount amount, Vector3 from) => _loading.TakeInPieces(amount, from);

    /// <summary>Removes the whole load without giving it to anyone, the top piece first. Does nothing while another job moves pieces.</summary>
    public void ClearLootFromStack() => _loading.ClearAll();
}
