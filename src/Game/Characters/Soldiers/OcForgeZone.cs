using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>A forge that the player pays in advance. It sharpens the weapons of all who are trained from then on, as long as that lasts.</summary>
/// <param name="currencyId">What it is paid with.</param>
/// <param name="price">Of one filling.</param>
public sealed class OcForgeZone(string currencyId, int price) : Role<OcForgeZone, ForgeZoneComponent>
{
    private ICurrencyController _purse = null!;
    private ICharactersController _characters = null!;
    private ISquadsController _squads = null!;
    private GameConfig _config = null!;
    private long _left;

    /// <summary>Where the hero pays.</summary>
    public required TriggerZone ResourceTriggerZone { get; init; }

    /// <summary>Seen while the forge works.</summary>
    public required SceneObject WorkIndicator { get; init; }

    /// <summary>How much of a filling is left.</summary>
    public required Label TextAmount { get; init; }

    public void Construct(ICurrencyController purse, ICharactersController characters, ISquadsController squads, GameConfig config)
        => (_purse, _characters, _squads, _config) = (purse, characters, squads, config);

    protected override void OnStarted()
    {
        var building = Entity.BuildingView.BuildingView;
        Show(building.IsActive || building.ActivateOnStart);
        building.OnActive.Subscribe(Show).TiedTo(this);
        ResourceTriggerZone.OnActivate.Subscribe(_ => Pay()).TiedTo(this);
        // Nobody is trained any more who could use it.
        _squads.OnBattleBegin.Subscribe(_ => Show(false)).TiedTo(this);
        _characters.OnCreateCharacter.Where(static character => !character.IsEnemy).Subscribe(Sharpen).TiedTo(this);
    }

    private void Show(bool value)
    {
        ResourceTriggerZone.Show(value);
        Write();
    }

    /// <summary>Only what is missing.</summary>
    private void Pay()
    {
        if (_config.DeserializeCurrencyAmount(currencyId, (int)(price - _left)) is not { Amount: > 0 } missing || !_purse.HasCurrency(missing))
            return;
        _purse.SpendCurrency(missing);
        _left = price;
        Write();
    }

    private void Sharpen(CharacterView soldier)
    {
        if (soldier.CharacterData.UpgradeData?.GetForLevels(0)?.CurrencyAmount is not { } cost || cost.Id != currencyId || cost.Amount > _left)
            return;
        soldier.UpgradeDamage(0);
        _left -= cost.Amount;
        Write();
    }

    private void Write()
    {
        TextAmount.Text = $"{_left.ToFormatNumber()}/{((long)price).ToFormatNumber()}";
        WorkIndicator.IsActive = _left > 0;
    }
}

[Game(16)]
public sealed class ForgeZoneComponent : DataComponent<OcForgeZone>;
