using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Battle.Weapons;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Inventory.Tracks;
using R3;

namespace Keepshore.Game.Characters;

/// <remarks>What the game asks of a character and one of its parts does.</remarks>
public sealed partial class CharacterView : IAttacking, ITargetDamage
{
    // Its numbers.

    public float SpeedMove => Blackboard.SpeedMove.Value;

    public float CurrentNormalizedSpeed => Blackboard.CurrentNormalizedSpeed.Value;

    public float DamageCharacters => Blackboard.DamageCharacters.Value;

    public float DamageObjects => Blackboard.DamageObjects.Value;

    public float MaxHealth => Blackboard.MaxHealth.Value;

    /// <summary>How many pieces it can carry.</summary>
    public int MaxStack => Blackboard.MaxStack.Value;

    public bool IsDeath => Blackboard.IsDeath.Value;

    /// <summary>What the hero has learnt on each track.</summary>
    public IReadOnlyList<UpgradeSequenceDto> UpgradeSequenceDtoList => _stats.Learnt;

    public int GetUpgradeLevelByType(EUpgradeSequenceType type) => _stats.GetLevel(type);

    /// <summary>Sets a stat as it is without gear.</summary>
    public void SetUpgradeSequenceType(EUpgradeSequenceType type, float value) => _stats.Set(type, value);

    /// <summary>The forge sharpens its weapon.</summary>
    public void UpgradeDamage(int level) => _stats.UpgradeDamage(level);

    /// <summary>What a worker does to resource objects.</summary>
    public void SetDamageObjects(float value) => Blackboard.DamageObjects.Value = value;

    /// <summary>What the tools of a slot, and practice with them, do to resource objects.</summary>
    public float GetItemBonusObjectDamageAdd(string slot) => _stats.GetToolDamage(slot);

    // Its health.

    public SceneObject TargetGo => Object;

    public Vector3 GetTargetPoint() => Transform.Position + new Vector3(0, IsMainPlayer ? 1.5f : 1, 0);

    public ReactiveProperty<float> Health => _health.Health;

    /// <summary>Every hit.</summary>
    public Observable<DamageData> OnDamage => _health.OnDamage;

    /// <summary>Who struck last: a character, a tower, or nobody.</summary>
    public IAttacking? DamagingLast => _health.DamagingLast;

    /// <summary>Hits are felt but take no health.</summary>
    public bool IsInInvulnerabilityDamageState => _health.IsShielded;

    public void ApplyDamage(DamageData data, bool isBaseTarget) => _health.Hit(data);

    /// <summary>Nothing changes it while the character is invulnerable.</summary>
    public void SetHealth(float value) => _health.Set(value);

    public void RestoreHp() => _health.Restore();

    /// <summary>Holds for some seconds from now on, also when it was so already.</summary>
    public void SetInvulnerabilityDamage() => _health.Shield();

    public void DeathSelf() => _health.EndSelf();

    // Its blows.

    public Transform AttackingTransform => Transform;

    public Transform? BulletSpawnPoint => (GetCurrentWeaponModelData()?.WeaponSelectorData.BulletSpawnPoint ?? BulletSpawnRoot)?.Transform;

    public bool ShouldIgnoreRaycastToTarget => GetAttackSetting()?.ShouldIgnoreRaycastToTarget == true;

    /// <summary>Seconds of one blow with what it holds.</summary>
    public float AttackSpeed => _stats.GetAttackSpeed(GetCurrentWeaponModelData()?.WeaponData);

    /// <summary>A weapon is being drawn.</summary>
    public bool IsBlockAttackTimer => _weapon.IsChanging;

    /// <summary>What it fights with when its target asks for nothing else.</summary>
    public WeaponData? DefaultWeapon => _weapon.Default;

    public WeaponView? GetCurrentWeaponModelData() => _weapon.Held;

    /// <summary>How it strikes with what it holds; none when it cannot.</summary>
    public IAttackSettings? GetAttackSetting() => _weapon.AttackSettings;

    public float GetDamageCharactersAndBuildingValue() => _attack.Damage;

    /// <summary>The graph's wish to strike. What is held names its own trigger.</summary>
    public void SetAnimationTrigger(string trigger) => _attack.Begin(trigger);

    public void PlayFeedbackAttack() => Play(FeedbackAttack);

    public void SetDefaultWeapon(WeaponData weapon) => _weapon.SetDefault(weapon);

    // Its work.

    /// <summary>The hero was told that he may not work here yet, and stands there still.</summary>
    public bool HasBlockCollectedResource => _harvest.IsRefused;

    /// <summary>What a blow takes of resource objects.</summary>
    public float GetDamageObjectsValue() => _harvest.Damage;

    // What it carries.

    /// <summary>The carried pieces from the bottom up.</summary>
    public IReadOnlyList<LootAnimation> Stack => _stack.Pieces;

    /// <summary>What every piece that lands on the back is worth.</summary>
    public Observable<CurrencyAmount> OnStack => _stack.OnStack;

    public bool CanStack() => _stack.CanStack;

    public bool IsEmptyStack() => _stack.Pieces.Count == 0;

    /// <summary>Whether there is something to throw off and nothing is being moved yet.</summary>
    public bool CanDrop() => !IsEmptyStack() && !_loading.IsRunning;

    public bool TryTake(LootAnimation piece) => _stack.TryTake(piece);

    /// <summary>Takes what one blow yields on its back, as one piece.</summary>
    public void Gather(CurrencyAmount amount, Vector3 from) => _stack.Gather(amount, from);

    /// <summary>The carried pieces of a currency, the top one first.</summary>
    public IReadOnlyList<LootAnimation> GetLootAnimationsFromStackByCurrencyId(string currencyId) => _stack.GetPieces(currencyId);

    /// <summary>Lets go of a piece where it is; those above it sink down. It belongs to whoever asked for it.</summary>
    public void RemoveLootFromStack(LootAnimation piece) => _stack.Remove(piece);

    /// <summary>Gives the pieces back before the character goes. What the hero carried is still his.</summary>
    public void ReleaseStack() => _loading.Release();

    /// <summary>Throws everything off, the top piece first: into the purse, or to a place on the ground.</summary>
    public void DropLoot(Vector3? target = null) => _loading.DropAll(target);

    /// <summary>Brings its top pieces to a pile; false when it has none or there is no room.</summary>
    public bool DropLootInStockZone(StockFormation pile, Action? complete = null) => _loading.LayDown(pile, complete);

    /// <summary>Brings a stock what it has room for; false when it carries nothing of that, or is busy with its load.</summary>
    /// <param name="target">Where the pieces are seen to go.</param>
    public bool DropLootInStock(Stock stock, ISceneItem target) => _loading.Bring(stock, target);

    /// <summary>Takes the top pieces of a pile on its back; false when there are none or it is laden.</summary>
    /// <param name="currencyIds">Only these, if given.</param>
    public bool DropLootFromStockZone(StockFormation pile, Action? complete = null, IReadOnlyCollection<string>? currencyIds = null)
        => _loading.TakeUp(pile, complete, currencyIds);

    /// <summary>Takes an amount on its back from somewhere, in no more pieces than it can carry. The first bears what cannot be shared.</summary>
    public void DropLootInStackWithVisualClamp(CurrencyAmount amount, Vector3 from) => _loading.Share(amount, from);

    /// <summary>Lets all that it carries vanish, the top piece first.</summary>
    public void ClearLootFromStack() => _loading.ClearAll();
}
