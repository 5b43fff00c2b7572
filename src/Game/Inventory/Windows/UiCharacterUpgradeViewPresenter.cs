using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Storage;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Upgrades;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Progression;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Shell.Analytics;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Sounds;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;
using R3;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>The hero's window at home: the hero with his stats, and tabs for lessons, gear, skins and goods.</summary>
public sealed class UiCharacterUpgradeViewPresenter(
    ISceneController scenes, IInventoryItemsProvider inventory, IUiCharacterItemMergeViewPresenter merge, IUiCharacterItemInfoViewPresenter info, ICharactersController characters,
    IUiCharUpgradeViewPresenter lessons, ICurrencyController purse, ISkinsController skins, IBuildingCharacterUpgradeAddedReactiveSystem school, IFeatureUnlockController features,
    IUpgradeSequenceController upgrades, IMissionsController missions, IBuildingsProvider buildings, UiHintsViewPresenter hints, Claims claims, GameConfig config, Preferences preferences, Scene scene, TweenSystem tweens, Log log)
    : UiPresenter<UiCharacterUpgradeView>
{
    private const string TOGGLE_STATE_KEY = "CharacterUpgrade.Toggle.State";

    private readonly IntPrefs _tabStateIndex = new(preferences, TOGGLE_STATE_KEY, 0);
    private Tab[] _tabs = [];
    private IReadOnlyList<UiStatNumber> _numbers = [];
    private HeroStage _stage = null!;
    private Tab? _current;

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        // Lessons and gear are available at home only.
        if (scenes.IsTravelLevel)
            return;
        _stage = new HeroStage(characters, inventory, config, scene, tweens, View.heroPicture);
        _numbers = View.Object.FindAll<UiStatNumber>(alsoInactive: true);
        _tabs = [.. View.toggleStates.Select(MakeTab)];
        foreach (var tab in _tabs)
        {
            tab.View.Object.IsActive = false;
            tab.Toggle.Toggle.Clicked.Where(_ => tab != _current).Subscribe(_ => SelectTab(tab)).TiedTo(Disposables);
            tab.Toggle.Toggle.Refused.Subscribe(_ => ExplainLock(tab.View.FeatureUnlockType)).TiedTo(Disposables);
        }
        View.OnHide.Subscribe(_ => HideTab()).TiedTo(Disposables);
        school.OnActivateZone.Subscribe(building => Open(building.BuildingCharacterUpgrade.Data.FeatureType)).TiedTo(Disposables);
        inventory.OnEquipChangeComplete.Subscribe(ShowGear).TiedTo(Disposables);
        inventory.OnDisassemble.Subscribe(_ => Reopen()).TiedTo(Disposables);
        upgrades.OnCharacterUpgrade.Where(_ => IsShow()).Subscribe(_ => _stage.Cheer()).TiedTo(Disposables);
        lessons.OnUpdateItems.Where(_ => IsShow()).Subscribe(_ => RefreshStatsAndBadges()).TiedTo(Disposables);
    }

    /// <summary>Opens the tab that was open last, or the one that the current goal needs.</summary>
    public void Open()
    {
        if (missions.CurrentMission is MissionUpgradeSkillXToLevelY { IsCompleted: false })
            Open(EFeatureUnlockType.CharUpgrades);
        else
            OpenLast();
    }

    public void Open(EFeatureUnlockType featureUnlockType)
    {
        int index = Array.FindIndex(_tabs, tab => tab.View.FeatureUnlockType == featureUnlockType);
        if (index < 0)
        {
            log.Error($"[{nameof(UiCharacterUpgradeViewPresenter)}] error featureUnlockType = {featureUnlockType} not found");
            return;
        }
        _tabStateIndex.Value = index;
        OpenLast();
    }

    public override void Show()
    {
        base.Show();
        SignalBus.Fire(new SignalAnalyticsCustomSend("equip_ui_open"));
        foreach (var tab in _tabs)
            tab.Toggle.SetLockedState(!features.IsFeatureActive(tab.View.FeatureUnlockType));
        SelectTab(ChooseTab());
    }

    /// <summary>Whether one of the unlocked tabs has a badge.</summary>
    public bool HasAttention() => _tabs.Any(tab => GetAttention(tab) != EAttentionState.None);

    private void OpenLast()
    {
        // A window that is still fading out would keep its old tab.
        if (View.IsClosing)
            Hide();
        View.OpenInFront(this);
    }

    private void Close()
    {
        View.HideAnimation(this, () =>
        {
            _stage.Clear();
            foreach (var number in _numbers)
                number.Forget();
        });
        SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_ui_popup_close"));
    }

    /// <summary>Opens the merge window in place of this one, which comes back afterwards.</summary>
    private void OpenMerge(string[] slots)
    {
        merge.Open(slots, OpenLast);
        Hide();
    }

    private Tab MakeTab(ToggleState toggle)
    {
        var view = (UiCharacterTabView)toggle.View!;
        return new Tab(toggle, view, toggle.Object.FindAll<AttentionState>()[0], view switch
        {
            UiTabSkillsView skills => new SkillsTab(skills, lessons, purse),
            UiTabGearView gear => new GearTab(gear, inventory, purse, info.Open, OpenMerge),
            UiTabSkinsView wardrobe => new SkinsTab(wardrobe, skins, purse, claims, Localization, tweens, () => characters.PlayerMain?.Object.Name ?? "", _stage.Show, _stage.Cheer),
            UiTabResourcesView resources => new ResourcesTab(resources, purse, tweens),
            _ => throw new InvalidOperationException($"{view.Object.Name} is not a tab of the hero's window"),
        });
    }

    private void ExplainLock(EFeatureUnlockType feature)
    {
        if (features.GetFeatureUnlock(feature) is { } unlock)
            hints.ShowSimpleHint(Localization.Describe(new RequiredBuildingData(unlock.ReqBuilding, unlock.ReqBuildingLv), buildings), 0, complete: null);
    }

    /// <summary>Returns the last tab, or the first unlocked one when that is locked.</summary>
    private Tab ChooseTab()
    {
        var last = _tabs.ElementAtOrDefault(_tabStateIndex.Value) ?? _tabs[0];
        return _tabs.Prepend(last).FirstOrDefault(tab => features.IsFeatureActive(tab.View.FeatureUnlockType)) ?? _tabs[0];
    }

    private void SelectTab(Tab tab)
    {
        if (tab != _current)
            HideTab();
        _current = tab;
        _tabStateIndex.Value = Array.IndexOf(_tabs, tab);
        tab.Toggle.Toggle.IsOn = true;
        View.textCaption.Text = Translate(features.GetFeatureLocalizeKey(tab.View.FeatureUnlockType));
        tab.View.Show(true);
        log.Info($"[{nameof(UiCharacterUpgradeViewPresenter)}] Show tab: {_tabStateIndex.Value} : {tab.View.Object.Name}");
        // The player may have tried on another skin.
        if (characters.PlayerMain is { } hero)
            _stage.Show(hero.Object.Name);
        _stage.Hold(inventory.GetEquippedWeaponId());
        Reopen();
    }

    private void HideTab()
    {
        if (_current is not { } tab)
            return;
        _current = null;
        tab.Logic.Hide();
        tab.View.Hide();
    }

    /// <summary>Fills the open tab with the current data.</summary>
    private void Reopen()
    {
        if (!IsShow())
            return;
        _current?.Logic.Show();
        RefreshStatsAndBadges();
    }

    /// <summary>Shows a change of gear on the hero, who cheers when an item was put on or upgraded.</summary>
    private void ShowGear(string guid)
    {
        if (!IsShow())
            return;
        var item = inventory.GetItemByGuid(guid);
        _stage.Hold(item is { IsEquip: true } ? inventory.GetItemData(item.Id)?.WeaponVariant : inventory.GetEquippedWeaponId());
        if (item is { IsEquip: true })
        {
            _stage.Cheer();
            SignalBus.Fire(new SignalPlaySoundFx(config.GetSoundData().soundStarApply));
        }
        Reopen();
    }

    /// <summary>Updates the hero's stats and the badges of the tabs.</summary>
    private void RefreshStatsAndBadges()
    {
        if (characters.PlayerMain is { } hero)
        {
            foreach (var number in _numbers)
                number.Write(upgrades.GetValue(number.Stat, hero));
        }
        foreach (var tab in _tabs)
            tab.Badge.SetState(GetAttention(tab));
    }

    private EAttentionState GetAttention(Tab tab) => features.IsFeatureActive(tab.View.FeatureUnlockType) ? tab.Logic.GetAttention() : EAttentionState.None;

    private sealed record Tab(ToggleState Toggle, UiCharacterTabView View, AttentionState Badge, CharacterTab Logic);
}

public sealed class UiCharacterUpgradeView : UiWindowView
{
    /// <summary>The name of the open tab.</summary>
    public required Label textCaption { get; init; }

    /// <summary>The tabs' toggles, each with the view that it opens.</summary>
    public required IReadOnlyList<ToggleState> toggleStates { get; init; }

    /// <summary>Shows the hero.</summary>
    public required LivePicture heroPicture { get; init; }
}
