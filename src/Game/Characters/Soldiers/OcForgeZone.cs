using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>
/// A forge that the player fills. It raises the damage of the militia, of those who stand there and of new ones, until the filling is used up.
/// </summary>
/// <param name="currencyId">The currency of the filling.</param>
public sealed class OcForgeZone(string currencyId) : Role<OcForgeZone, ForgeZoneComponent>
{
    private GameConfig _config = null!;
    private ICurrencyController _purse = null!;
    private ICharactersController _characters = null!;
    private SquadsController _squads = null!;
    private IProductionCharacterExecuteSystem _training = null!;
    private LiveSet<OcProductionCharacter> _yards = null!;
    private ILocalizationProvider _words = null!;
    private UiHintsViewPresenter _hints = null!;

    /// <summary>What is left of the filling.</summary>
    private long _filling;

    /// <summary>The militia without stronger weapons.</summary>
    private readonly List<CharacterView> _plain = [];

    /// <summary>Whether the hero can pay here.</summary>
    private bool _isOpen;

    /// <summary>Whether the forge is open and what is left is enough to strengthen one more soldier.</summary>
    private bool _isWorking;

    /// <summary>The zone in which the hero pays.</summary>
    public required TriggerZone ResourceTriggerZone { get; init; }

    /// <summary>Shown while the forge works.</summary>
    public required SceneObject WorkIndicator { get; init; }

    /// <summary>Shows how much of the filling is left.</summary>
    public required Label TextAmount { get; init; }

    /// <summary>Holds that text, and is hidden while nothing is left.</summary>
    public required SceneObject AmountRoot { get; init; }

    /// <summary>Shows what is still to pay.</summary>
    public required Label TextPrice { get; init; }

    /// <summary>Shows what the player has, since no panel shows it on islands.</summary>
    public required Label TextOwned { get; init; }

    public void Construct(
        GameConfig config, ICurrencyController purse, ICharactersController characters, SquadsController squads,
        IProductionCharacterExecuteSystem training, Scene scene, ILocalizationProvider words, UiHintsViewPresenter hints)
    {
        (_config, _purse, _characters, _squads) = (config, purse, characters, squads);
        (_training, _yards, _words, _hints) = (training, scene.Live<OcProductionCharacter>(), words, hints);
    }

    protected override void OnStarted()
    {
        Show(false);
        ResourceTriggerZone.OnActivate.Subscribe(_ => Pay()).TiedTo(this);
        _purse.OnCurrencyChange.Where(id => id == currencyId).Subscribe(_ => Write()).TiedTo(this);
        _characters.OnCreateCharacter.Where(character => !character.IsEnemy && CostOf(character) is not null).Subscribe(Receive).TiedTo(this);
    }

    protected override void OnUpdate()
    {
        bool isNeeded = IsNeeded();
        if (isNeeded != _isOpen)
            Show(isNeeded);
    }

    /// <summary>Whether the forge is built, and before the battle there is militia without stronger weapons, or more can be trained.</summary>
    private bool IsNeeded()
    {
        var building = Entity.Building;
        if (_squads.HasBattleBegun || !(building.IsActive || building.ActivateOnStart))
            return false;
        if (_plain.Count > 0)
            return true;
        foreach (var yard in _yards)
        {
            if (yard.Building.Level > 0 && _training.CountOf(yard) < yard.GetMaxUnits)
                return true;
        }
        return false;
    }

    private void Show(bool value)
    {
        _isOpen = value;
        ResourceTriggerZone.Show(value);
        Write();
    }

    /// <summary>Pays for the missing part of the filling, and says so, because the mark closes when no militia needs it any more.</summary>
    private void Pay()
    {
        var missing = _purse.MakeAmount(currencyId, _config.fieldForgePrice - _filling);
        if (!_purse.HasCurrency(missing))
            return;
        if (missing.Amount > 0)
        {
            _purse.SpendCurrency(missing);
            _hints.ShowSimpleHint(_words.Get("field_forge_paid"), delay: 0, complete: null);
        }
        _filling = _config.fieldForgePrice;
        _isWorking = true;
        Strengthen();
    }

    private void Receive(CharacterView soldier)
    {
        _plain.Add(soldier);
        Strengthen();
    }

    /// <summary>Strengthens the militia for as long as the filling lasts.</summary>
    private void Strengthen()
    {
        while (_isWorking && _plain.Count > 0)
        {
            // A whole filling is always enough for one, however cheap it is. Otherwise the player would pay in vain.
            long cost = Math.Min(CostOf(_plain[0])!.Value, _config.fieldForgePrice);
            if (cost <= _filling)
            {
                _plain[0].UpgradeDamage(0);
                _plain.RemoveAt(0);
                _filling -= cost;
            }
            _isWorking = cost <= _filling;
        }
        Write();
    }

    /// <summary>Returns the part of the filling that a soldier's stronger weapon uses up; null for soldiers whom the forge doesn't serve.</summary>
    private long? CostOf(CharacterView soldier)
        => soldier.CharacterData.UpgradeData?.GetForLevels(0)?.CurrencyAmount is { } cost && cost.Id == currencyId ? cost.Amount : null;

    private void Write()
    {
        TextAmount.Text = _filling.ToFormatNumber();
        AmountRoot.IsActive = _filling > 0;
        TextPrice.Text = (_config.fieldForgePrice - _filling).ToFormatNumber();
        TextOwned.Text = _purse.GetAmount(currencyId).ToFormatNumber();
        WorkIndicator.IsActive = _isWorking;
    }
}

[Game(16)]
public sealed class ForgeZoneComponent : DataComponent<OcForgeZone>;
