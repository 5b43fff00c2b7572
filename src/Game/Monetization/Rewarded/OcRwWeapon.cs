using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Weapons;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>Lends the hero a better weapon and more strength for one island.</summary>
/// <param name="weaponId">Id of a weapon that the hero can hold.</param>
public sealed class OcRwWeapon(string weaponId) : Role<OcRwWeapon, RwWeaponComponent>
{
    private GameConfig _config = null!;
    private SquadsController _squads = null!;
    private Prepayment _payment = null!;

    public required TriggerZone ActivateTriggerZone { get; init; }
    public float attackIncrementPercent { get; init; } = 50;
    public float healthIncrementPercent { get; init; } = 100;
    public WeaponData WeaponData => _config.GetWeaponData(weaponId) ?? throw new InvalidOperationException($"There is no weapon {weaponId}");

    /// <summary>Whether the weapon was taken on this island.</summary>
    public bool HasReward { get; private set; }

    public void Construct(GameConfig config, SquadsController squads, ICurrencyController purse)
        => (_config, _squads, _payment) = (config, squads, Prepayment.OfTicket(purse));

    /// <summary>Lends the weapon. The caller has taken the ticket or shown the advert.</summary>
    public void Lend()
    {
        HasReward = true;
        // If the player leaves before the battle begins, he gets a ticket back, also for an advert.
        _payment.Unused = _squads.HasBattleBegun ? 0 : 1;
    }

    protected override void OnStarted() => _squads.OnBattleBegin.Subscribe(_ => _payment.Unused = 0).TiedTo(this);
}

[Game(38)]
public sealed class RwWeaponComponent : DataComponent<OcRwWeapon>;
