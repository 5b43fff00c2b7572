using Keepshore.Engine.Animation;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Characters.Harvest;

/// <summary>
/// A tree, rock, plant or shoal. Each blow takes a part of its health and pays the same part of its yield. Once used up, it grows back or is removed.
/// </summary>
/// <param name="amount">Yield of all blows together.</param>
public sealed class InteractiveObject(string currencyId, int amount) : CollectedResource
{
    /// <summary>Time after which a used-up object that doesn't grow back is removed, in seconds. Its last animation is over by then.</summary>
    private const float RemovalDelay = 1;
    private const float EffectSeconds = 2;

    /// <summary>Time from a blow until an outlined object beckons again, in seconds.</summary>
    private const float FocusDelay = 1.5f;

    /// <summary>Directions of the fall in order of preference, in degrees from the line that leads away from the character who hit it.</summary>
    private static readonly float[] FallTurns = [0, 30, -30, 60, -60, 90, -90, 120, -120];

    private SignalBus _signals = null!;
    private ICurrencyController _purse = null!;
    private TweenSystem _tweens = null!;
    private GameConfig _config = null!;
    private PoolController _pool = null!;
    private IBuildingsProvider _buildings = null!;
    private NavigationSystem _navigation = null!;
    private Random _random = null!;
    private Animator? _animator;
    private CurrencyAmount? _normalYield;
    private CurrencyAmount? _collectedCurrency;
    private Model? _model;
    private Solid? _normalLook;

    /// <summary>The rare form that it has now, if any.</summary>
    private InteractiveObjectVariable? _rare;
    private Tween _repairTimer;
    private Tween _focus;
    private bool _isBacklit;
    private long _paid;

    /// <summary>Health of the whole object. If the table has a value for its name, that one counts.</summary>
    public float Health { get; set; } = 100;

    /// <summary>Time until it has grown back, in seconds.</summary>
    public float RepairTime { get; set; } = 10;

    /// <summary>Whether it grows back. Otherwise it is removed once it is used up.</summary>
    public bool ShouldRepair { get; init; } = true;

    /// <summary>Whether the hero's yield falls to the ground, where he picks it up, instead of flying into the purse.</summary>
    public bool DropOnTheGround { get; init; }

    /// <summary>Maximum number of pieces that fall at the last blow. Each other blow drops one.</summary>
    public int MaxInDrop { get; init; } = 5;

    /// <summary>Distance to which the hero is pushed away from its centre until it is used up, in metres; 0 if he can stand in it.</summary>
    public float Clearance { get; init; }

    /// <summary>Length on the ground after it has fallen over, in metres; 0 for objects that don't fall.</summary>
    public float FallLength { get; init; }

    /// <summary>Point where the yield appears, relative to the object.</summary>
    public Vector3 LootSpawnOffset { get; init; } = Vector3.UnitY;

    public string WeaponId { get; init; } = "Default";

    /// <summary>Sound of each blow by the hero.</summary>
    public SoundFxData? SoundDamage { get; init; }

    /// <summary>Effect of each blow.</summary>
    public ITemplate? VfxCollect { get; init; }

    /// <summary>Additional effect of the last blow.</summary>
    public ITemplate? VfxCollectComplete { get; init; }

    /// <summary>Amount that the hero finds when the object is removed for good.</summary>
    public (string Currency, int Amount)? DestroyCurrency { get; init; }

    /// <summary>Additional effect when the object is removed for good.</summary>
    public ITemplate? VfxDestroy { get; init; }

    /// <summary>Whether a ring counts the time until it has grown back.</summary>
    public bool ShouldShowRepairIndicator { get; init; } = true;

    /// <summary>Shown in its place while it is used up.</summary>
    public SceneObject? Remains { get; init; }

    /// <summary>Models for the stages of wear, the least worn first.</summary>
    public IReadOnlyList<Solid> Worn { get; init; } = [];

    public override CurrencyAmount? CollectedCurrency => _collectedCurrency;

    private Vector3 LootPoint => Transform.Position + LootSpawnOffset;

    public void Construct(
        SignalBus signalBus, ICurrencyController currencyController, TweenSystem tweens, GameConfig gameConfig, PoolController poolController,
        IBuildingsProvider buildings, NavigationSystem navigation, Random random)
    {
        _signals = signalBus;
        _purse = currencyController;
        _tweens = tweens;
        _config = gameConfig;
        _pool = poolController;
        _buildings = buildings;
        _navigation = navigation;
        _random = random;
        _animator = Object.Get<Animator>();
        _collectedCurrency = _normalYield = gameConfig.DeserializeCurrencyAmount(currencyId, amount);
        _model = Object.Find<Model>();
        _normalLook = _model?.Solid;
        // Only the first word of the name counts, so that copies can be numbered.
        Health = gameConfig.GetInteractiveObjectsData().GetOverrideData(Object.Name.Split(' ')[0])?.Health ?? Health;
        Refill();
    }

    /// <summary>Sets another time to grow back, in seconds.</summary>
    public void OverrideInteractiveObjectData(float repairTime)
    {
        if (ShouldRepair)
            RepairTime = repairTime;
    }

    public override WeaponData? GetWeaponTarget() => _config.GetWeaponData(WeaponId) ?? _config.GetDefaultWeaponData();

    public override bool CheckApplyDamageCondition(CharacterView? character, bool isBaseTarget)
        => character is not null && (!character.IsMainPlayer || Object.Get<InteractiveObjectRequirement>() is not { } requirement
            || requirement.IsMet(character, isBaseTarget));

    public override void ApplyDamage(float damage, CharacterView? character, bool isBaseTarget)
    {
        if (!CanCollect || damage <= 0 || !CheckApplyDamageCondition(character, isBaseTarget: false))
            return;
        CurrentHealth = Math.Max(0, CurrentHealth - damage);
        if (character!.IsMainPlayer)
            _signals.Fire(new SignalPlaySoundFx(SoundDamage));
        if (CurrentHealth > 0)
            ShowHit();
        ShowEffect(VfxCollect, character);
        Pay(character);
        if (CurrentHealth <= 0)
            Deplete(character);
    }

    public override void PlayAnimation(string trigger, bool skipDistanceCheck)
    {
        if (skipDistanceCheck || _animator is { IsSeen: true })
            _animator?.SetTrigger(trigger);
    }

    public override void ShowBacklight(bool value, float delay)
    {
        base.ShowBacklight(value, delay);
        _isBacklit = value;
        BeckonIn(delay);
    }

    private void BeckonIn(float delay)
    {
        _focus.Kill();
        if (_isBacklit && CanCollect)
            _focus = _tweens.GameDelay(delay, () => PlayAnimation(Beckons, skipDistanceCheck: false)).TiedTo(this);
    }

    /// <summary>Pays for all lost health, less what was paid before. So the whole yield is paid, whatever the strength of the blows.</summary>
    private void Pay(CharacterView character)
    {
        if (_collectedCurrency is not { Currency: { } currency } yield)
            return;
        long due = CurrentHealth <= 0 ? yield.Amount : (long)(yield.Amount * (double)(Health - CurrentHealth) / Health);
        var units = new CurrencyAmount(currency, due - _paid);
        _paid = due;
        if (units.Amount <= 0)
            return;
        // Workers carry what they gather.
        if (character.Entity.HasCharacterResourceHarvest)
        {
            character.Gather(units, LootPoint);
            return;
        }
        if (DropOnTheGround)
        {
            _purse.DropLootInGround(
                units, LootPoint, currency.shouldPlayerStack, CurrentHealth > 0 ? 1 : MaxInDrop, currency.shouldPlayerStack ? character : null, curveMult: 1);
            return;
        }
        AddToPurse(units);
    }

    private void AddToPurse(CurrencyAmount units)
    {
        var start = LootPoint;
        _purse.PlayerMainAddCurrency(units, start, landed => _signals.Fire(SignalShowItemIndicator.Currency(landed, start)), unitsPerPiece: 1);
    }

    /// <summary>Shakes the object and shows the model for its remaining health. The whole model and the worn ones cover equal parts of it.</summary>
    private void ShowHit()
    {
        var looks = _rare?.Worn ?? Worn;
        int partsLeft = (int)MathF.Ceiling(CurrentHealth / Health * (looks.Count + 1));
        if (partsLeft <= looks.Count)
            _model?.Solid = looks[^partsLeft];
        PlayAnimation(Hit, skipDistanceCheck: true);
        BeckonIn(FocusDelay);
    }

    private void Deplete(CharacterView character)
    {
        CanCollect = false;
        _focus.Kill();
        FallAwayFrom(character.Transform.Position);
        PlayAnimation(Ends, skipDistanceCheck: true);
        ShowEffect(VfxCollectComplete, character);
        Remains?.IsActive = true;
        if (ShouldRepair)
            StartGrowingBack(character.IsMainPlayer);
        else
            Vanish(character);
        CollectComplete();
    }

    private void StartGrowingBack(bool wasUsedUpByHero)
    {
        _repairTimer = _tweens.GameDelay(RepairTime, () => Repair(wasUsedUpByHero)).TiedTo(this);
        if (ShouldShowRepairIndicator)
            _signals.Fire(new SignalShowRepairIndicator(Transform.Position, Object, RepairTime));
    }

    private void Vanish(CharacterView character)
    {
        ShowEffect(VfxDestroy, character);
        if (DestroyCurrency is var (found, units))
            AddToPurse(_config.DeserializeCurrencyAmount(found, units)!);
        if (Guid.Length > 0)
        {
            _signals.Fire(new SignalCollectedResourceDestroyGuid(Guid));
            _signals.Fire(new SignalSaveGame());
        }
        _tweens.RealDelay(RemovalDelay, Object.Destroy).TiedTo(this);
    }

    /// <summary>Shows an effect between the object and the character who hit it.</summary>
    private void ShowEffect(ITemplate? effect, CharacterView character)
    {
        if (_animator is not { IsSeen: true } || _pool.SpawnSceneObject(effect, null, EffectSeconds) is not { } copy)
            return;
        var offset = character.Transform.Position - Transform.Position;
        copy.Transform.Position = Transform.Position + LootSpawnOffset + new Vector3(offset.X, 0, offset.Z) / 2;
    }

    private void Repair(bool wasUsedUpByHero)
    {
        ChooseLook(wasUsedUpByHero);
        Refill();
        Remains?.IsActive = false;
        PlayAnimation(Returns, skipDistanceCheck: true);
        _signals.Fire(new SignalCollectedResourceRepair(this));
    }

    private void ChooseLook(bool wasUsedUpByHero)
    {
        _rare = wasUsedUpByHero && Object.Get<InteractiveObjectVariable>() is { } rare && _random.NextSingle() * 100 < rare.Chance
            && _buildings.GetBuildingViewById(rare.RequiredBuilding) is not { Level: 0 } ? rare : null;
        _model?.Solid = _rare?.Look ?? _normalLook!;
        _collectedCurrency = _rare is null ? _normalYield : _config.DeserializeCurrencyAmount(_rare.CurrencyId, _rare.Amount);
    }

    private void Refill()
    {
        _repairTimer.Kill();
        CanCollect = true;
        CurrentHealth = Health;
        _paid = 0;
    }

    /// <summary>
    /// Turns the object so that it falls away from the character who hit it, and past obstacles. In the clip it always falls to
    /// its right. The turn itself can't be seen on a round object.
    /// </summary>
    private void FallAwayFrom(Vector3 position)
    {
        if (FallLength <= 0)
            return;
        var offset = Transform.Position - position;
        float away = float.RadiansToDegrees(MathF.Atan2(-offset.Z, offset.X));
        Transform.LocalAngles = new Vector3(0, away + FallTurns.FirstOrDefault(turn => HasRoomToFall(away + turn)), 0);
    }

    /// <summary>Whether the ground is free where the crown will lie.</summary>
    private bool HasRoomToFall(float angle)
    {
        // The crown begins at this part of the length. Its half width is in metres.
        const float CrownStart = .4f, HalfCrownWidth = .8f;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        var (along, across) = (new Vector3(cos, 0, -sin) * FallLength, new Vector3(sin, 0, cos) * HalfCrownWidth);
        return IsGround(along * CrownStart - across) && IsGround(along * CrownStart + across) && IsGround(along - across) && IsGround(along + across)
            && IsGround(along);

        bool IsGround(Vector3 offset) => _navigation.Nearest(Transform.Position + offset, within: .1f) is not null;
    }
}

/// <summary>A rare form in which an object may grow back after the hero has used it up.</summary>
public sealed class InteractiveObjectVariable(Solid look, string currencyId, int amount) : Component
{
    public Solid Look => look;
    public string CurrencyId => currencyId;
    public int Amount => amount;

    /// <inheritdoc cref="InteractiveObject.Worn"/>
    public IReadOnlyList<Solid> Worn { get; init; } = [];

    /// <summary>Chance of this form, in percent.</summary>
    public float Chance { get; init; } = 50;

    /// <summary>Building that must stand before this form appears. Levels without such a building ignore it.</summary>
    public string RequiredBuilding { get; init; } = "";
}
