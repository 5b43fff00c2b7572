/*
 * Connects signals and created characters to the health bars, repair rings and rising numbers,
 * which do the drawing. Initialize makes the subscriptions once, and only if the configured mode
 * allows indicators. After that, Hide and Show switch all three together, while
 * ShowCollectRepairIndicators changes the rings alone. A completed level hides everything until
 * Show is called.
 */
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Characters.Indicators;

/// <summary>Shows health, damage, missing levels and the time until resources have grown back, each over its character or thing.</summary>
public interface IUiCharactersIndicatorViewPresenter
{
    void ShowCollectRepairIndicators(bool show);

    /// <summary>Shows the building's health from its first damage on.</summary>
    void AddBuildingIndicator(OcBuildingTarget building);

    void Hide();

    void Show();
}

/// <inheritdoc cref="IUiCharactersIndicatorViewPresenter"/>
public sealed class UiCharactersIndicatorViewPresenter(
    SignalBus signals, GameConfig config, HealthBars healthBars, RepairIndicators repairs, RisingNumbers numbers, ICharactersController characters,
    IUpgradeSequenceController upgrades, ILocalizationProvider localization, Lifetime lifetime) : IUiCharactersIndicatorViewPresenter, IInitializable
{
    /// <summary>The mode Never switches off all indicators, not only the health bars.</summary>
    private bool AreEnabled => config.showHealthBars != EShowHealthBars.Never;

    public void Initialize()
    {
        // The rings and numbers start switched on and can be reached without these subscriptions,
        // so they have to be switched off here as well.
        if (!AreEnabled)
        {
            Hide();
            return;
        }
        characters.OnCreateCharacter.Subscribe(healthBars.Add).TiedTo(lifetime);
        signals.GetStream<SignalShowSingleDamageIndicator>().Subscribe(signal => numbers.ShowDamage(signal.DamageData.Damage, signal.WorldPosition))
            .TiedTo(lifetime);
        signals.GetStream<SignalShowMultiplyDamageIndicator>().Subscribe(signal => numbers.ShowDamage(signal.HitData)).TiedTo(lifetime);
        signals.GetStream<SignalShowRequiredPlayerLevel>()
            .Subscribe(signal => numbers.Show($"{localization.Get("general_level")} {signal.RequiredLevel}", null, signal.WorldPosition)).TiedTo(lifetime);
        signals.GetStream<SignalShowRequiredUpgradeLevel>().Subscribe(ShowRequiredUpgradeLevel).TiedTo(lifetime);
        signals.GetStream<SignalLevelComplete>().Subscribe(_ => Hide()).TiedTo(lifetime);
    }

    /// <summary>
    /// Holds only until the next Hide or Show, which set the rings too.
    /// </summary>
    public void ShowCollectRepairIndicators(bool show) => repairs.AreShown = show && AreEnabled;

    public void AddBuildingIndicator(OcBuildingTarget building)
    {
        if (AreEnabled)
            healthBars.Add(building);
    }

    public void Hide() => ShowAll(false);

    /// <summary>
    /// Passes the mode on instead of true, so a caller can't bring indicators back in the mode
    /// Never.
    /// </summary>
    public void Show() => ShowAll(AreEnabled);

    private void ShowAll(bool value)
    {
        healthBars.Show(value);
        // Switched off, the numbers drop new texts instead of keeping them for later, whereas the
        // rings go on timing and reappear with their current progress.
        repairs.AreShown = numbers.AreShown = value;
    }

    private void ShowRequiredUpgradeLevel(SignalShowRequiredUpgradeLevel signal)
    {
        var type = signal.UpgradeSequenceType;
        // Without a hero or a matching sequence the icon is null, and the text still rises without
        // one.
        var icon = characters.PlayerMain is { } hero ? upgrades.GetUpgradeSequence(hero.CharacterData.UpgradeSequenceList, type)?.Icon : null;
        numbers.Show($"{localization.Get(upgrades.GetLocalizeKeyForType(type))} {localization.Get("general_lvl")} {signal.RequiredLevel}", icon,
            signal.WorldPosition);
    }
}
