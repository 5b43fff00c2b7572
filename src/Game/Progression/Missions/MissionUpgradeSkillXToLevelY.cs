using System.Globalization;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Hints;

namespace Keepshore.Game.Progression.Missions;

/// <summary>
/// Requires a level in one of the hero's lessons, counted from 1. The button of the hero's window pulses when he can pay for a level, or take one that is
/// finished.
/// </summary>
public sealed class MissionUpgradeSkillXToLevelY(
    ICharactersController characters, IBuildingsProvider buildings, IUpgradeSequenceController upgrades, UiInventoryButtonViewPresenter button,
    UiCharacterUpgradeViewPresenter window, IUiIndicatorService backlights, TweenSystem tweens) : Mission
{
    private const float DELAY_START_S = 2;

    /// <summary>Additional time after the end of a lesson, in seconds, so that it is certainly finished.</summary>
    private const float TimerMargin = .1f;

    private EUpgradeSequenceType _type;
    private int _required;
    private IReadOnlyList<CurrencyAmount> _price = [];
    private Tween _lessonEnd;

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

    public override string GetCaption() => string.Format(CultureInfo.CurrentCulture, CaptionTemplate, (Lesson is { } lesson ? Words.Get(lesson.GetCaptionTemplateLocalize) : ""));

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
        Disposable.Add(R3.Disposable.Create(() => button.PlayAccentAnimation(false)));
        Purse.OnCurrencyChange.Subscribe(_ => UpdateButton()).TiedTo(Disposable);
        PointAt(zone);
        upgrades.OnCharacterUpgrade.Subscribe(_ => CheckLevel()).TiedTo(Disposable);
        upgrades.OnStartTimer.Where(timer => timer.UpgradeSequenceType == _type).Subscribe(_ => ShowNext()).TiedTo(Disposable);
        ShowNext();
    }

    private void CheckLevel()
    {
        if (Level >= _required)
        {
            HideResources();
            CompleteWithProgress();
            return;
        }
        UpdateProgress();
        ShowNext();
    }

    /// <summary>Shows the price of the next level. A level that was paid for shows its remaining time instead, and then waits to be taken.</summary>
    private void ShowNext()
    {
        bool isPaid = !upgrades.HasCompleteTimer(Hero!, _type);
        _price = isPaid ? [] : Lesson!.Sequence.ElementAtOrDefault(Hero!.GetUpgradeLevelByType(_type))?.Price ?? [];
        if (isPaid)
            HideResources();
        else
            ShowResources(_price);
        _lessonEnd.Kill();
        if (upgrades.HasActiveTimer(Hero!, _type, out double left, out int seconds, out var end))
        {
            StartTimer(end, seconds);
            _lessonEnd = tweens.RealDelay((float)left + TimerMargin, UpdateButton).TiedTo(Disposable);
        }
        UpdateButton();
    }

    private void UpdateButton() => button.PlayAccentAnimation(Hero is { } hero && Purse.HasCurrency(_price)
        && !upgrades.HasActiveTimer(hero, _type, out _, out _, out _));
}
