using System.Globalization;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Progression.Missions;

/// <summary>
/// Requires a level in one of the hero's lessons, counted from 1. The button of the hero's window pulses while he can pay for the next level.
/// </summary>
public sealed class MissionUpgradeSkillXToLevelY(
    ICharactersController characters, IBuildingsProvider buildings, IUpgradeSequenceController upgrades, UiInventoryButtonViewPresenter button,
    UiCharacterUpgradeViewPresenter window, IUiIndicatorService backlights) : Mission
{
    public const string Kind = "UpgradeSkill_X_ToLevel_Y";

    private const float DELAY_START_S = 2;

    private EUpgradeSequenceType _type;
    private int _required;

    /// <summary>The price of the next level.</summary>
    private IReadOnlyList<CurrencyAmount> _price = [];

    private CharacterView? Hero => characters.PlayerMain;
    private int Level => Math.Min((Hero?.GetUpgradeLevelByType(_type) ?? 0) + 1, _required);
    private UpgradeSequence? Lesson => Hero is { } hero ? upgrades.GetUpgradeSequence(hero.CharacterData.UpgradeSequenceList, _type) : null;

    public override float DelayInit() => DELAY_START_S;

    public override void Init()
    {
        if (buildings.GetCharacterUpgradeEntity() is not { } smith)
            CompleteWithError($"Mission {MissionData} OcCharacterUpgrade component not found on scene");
        else if (TryParseData() is { } error)
            CompleteWithError(error);
        else if (Level >= _required)
            CompleteWithProgress();
        else
            Follow(smith.BuildingCharacterUpgrade.Data.ActivateTriggerZone.Object);
    }

    public override string GetCaption()
        => string.Format(CultureInfo.CurrentUICulture, CaptionTemplate, Lesson is { } lesson ? Words.Get(lesson.GetCaptionTemplateLocalize) : "");

    public override float GetProgressValue() => (float)Level / _required;

    public override string GetProgressBarText() => $"{Level}/{_required}";

    /// <summary>Opens the window with the lessons.</summary>
    public override void FlyToTarget(Action? complete)
    {
        window.Open(EFeatureUnlockType.CharUpgrades);
        complete?.Invoke();
    }

    /// <summary>Highlights the button of the hero's window, and the lesson there.</summary>
    protected override IDisposable CreateCustomArrow(SceneObject root)
        => R3.Disposable.Combine(backlights.Active("CharacterUpgrade"), backlights.Active($"{_type}"));

    /// <summary>Reads the parameters of the mission. Returns an error message, or null when they are valid.</summary>
    private string? TryParseData()
    {
        if (!int.TryParse(MissionData.ParamY, CultureInfo.InvariantCulture, out _required))
            return $"Mission {MissionData} ParamY is not valid";
        return Enum.TryParse(MissionData.ParamX, out _type) && Lesson is not null ? null : $"Mission {MissionData} ParamX is not valid";
    }

    private void Follow(SceneObject zone)
    {
        PointAt(zone);
        upgrades.OnCharacterUpgrade.Subscribe(_ => CheckLevel()).TiedTo(Disposable);
        if (upgrades.HasActiveTimer(Hero!, _type, out _, out int seconds, out var end))
            StartTimer(end, seconds);
        upgrades.OnStartTimer.Where(timer => timer.UpgradeSequenceType == _type).Subscribe(timer =>
        {
            StartTimer(timer.CompleteDateTime, timer.TotalTime);
            ShowPrice();
        }).TiedTo(Disposable);
        ShowPrice();
        Disposable.Add(R3.Disposable.Create(() => button.PlayAccentAnimation(false)));
        Purse.OnCurrencyChange.Where(id => _price.Any(amount => amount.Id == id)).Subscribe(_ => ShowWhetherHeCanPay()).TiedTo(Disposable);
    }

    private void ShowPrice()
    {
        _price = Lesson!.Sequence.ElementAtOrDefault(Hero!.GetUpgradeLevelByType(_type))?.Price ?? [];
        // The price before it may be in another currency, which would stay beside this one.
        HideResources();
        // A level that he is learning, or has yet to claim, is paid.
        if (upgrades.HasCompleteTimer(Hero, _type))
            ShowResources(_price);
        ShowWhetherHeCanPay();
    }

    private void ShowWhetherHeCanPay() => button.PlayAccentAnimation(_price.Count > 0 && Purse.HasCurrency(_price));

    private void CheckLevel()
    {
        if (Level >= _required)
        {
            CompleteWithProgress();
            return;
        }
        UpdateProgress();
        ShowPrice();
    }
}
