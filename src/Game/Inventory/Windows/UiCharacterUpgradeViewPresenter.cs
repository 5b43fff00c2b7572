using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Storage;
using Keepshore.Game.Buildings;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Platform;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>The hero's window at home: the hero with his stats, and tabs for lessons, gear, skins and goods.</summary>
public sealed class UiCharacterUpgradeViewPresenter(
    ISceneController scenes, IReadOnlyList<ICharacterTab> tabs, HeroStage stage, IBuildingCharacterUpgradeAddedReactiveSystem blacksmith,
    IFeatureUnlockController features, IBuildingsProvider buildings, IMissionsController missions, Preferences preferences, Log log)
    : UiPresenter<UiCharacterUpgradeView>
{
    private const string TOGGLE_STATE_KEY = "CharacterUpgrade.Toggle.State";

    private readonly IntPrefs _tabStateIndex = new(preferences, TOGGLE_STATE_KEY, 0);
    private Tab[] _tabs = [];
    private Tab? _current;

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        // The window is available at home only.
        if (scenes.IsTravelLevel)
            return;
        _tabs = [.. View.toggleStates.Select(MakeTab)];
        foreach (var tab in _tabs)
        {
            tab.View.Object.IsActive = false;
            tab.Toggle.Toggle.Clicked.Where(_ => tab != _current).Subscribe(_ => SelectTab(tab)).TiedTo(Disposables);
            tab.Logic.OnUpdate.Where(_ => IsShow()).Subscribe(_ => RefreshStatsAndBadges()).TiedTo(Disposables);
        }
        stage.Initialize(View);
        stage.OnGearChange.Subscribe(_ => RefreshTab()).TiedTo(Disposables);
        View.OnHide.Subscribe(_ => HideTab()).TiedTo(Disposables);
        blacksmith.OnActivateZone.Subscribe(building => Open(building.BuildingCharacterUpgrade.Data.FeatureType)).TiedTo(Disposables);
    }

    /// <summary>
    /// Opens the lessons if the current goal asks for one, otherwise the tab that was open last. If that has no badge, a tab with one comes first, because the
    /// badge on the button has led the player here.
    /// </summary>
    public void Open()
    {
        if (missions.CurrentMission is MissionUpgradeSkillXToLevelY { IsCompleted: false })
            Open(EFeatureUnlockType.CharUpgrades);
        else if (_tabs.Prepend(ChooseTab()).FirstOrDefault(tab => GetAttention(tab) != EAttentionState.None) is { } tab)
            Open(tab.View.FeatureUnlockType);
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
        SignalBus.SendAnalytics("equip_ui_open");
        foreach (var tab in _tabs)
            ShowLock(tab);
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
        View.HideAnimation(this, stage.Clear);
        SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_ui_popup_close"));
    }

    private Tab MakeTab(ToggleState toggle)
    {
        var view = (UiCharacterTabView)toggle.View!;
        var logic = tabs.First(tab => tab.Feature == view.FeatureUnlockType);
        logic.Initialize(view);
        return new Tab(toggle, view, toggle.Object.FindAll<AttentionState>()[0], logic);
    }

    /// <summary>Returns the tab that was open last, or the first unlocked one if that tab is locked.</summary>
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
        stage.Show();
        RefreshTab();
    }

    private void HideTab()
    {
        if (_current is not { } tab)
            return;
        _current = null;
        tab.Logic.Hide();
        tab.View.Hide();
    }

    private void RefreshTab()
    {
        if (!IsShow())
            return;
        _current?.Logic.Show();
        RefreshStatsAndBadges();
    }

    private void RefreshStatsAndBadges()
    {
        stage.ShowStats();
        foreach (var tab in _tabs)
            tab.Badge.SetState(GetAttention(tab));
    }

    /// <summary>Locks or unlocks a tab. A locked one says what opens it.</summary>
    private void ShowLock(Tab tab)
    {
        var feature = tab.View.FeatureUnlockType;
        bool isLocked = !features.IsFeatureActive(feature);
        tab.Toggle.SetLockedState(isLocked);
        tab.Toggle.TextLocked?.Text = isLocked && features.GetFeatureUnlock(feature) is { } unlock
            ? Localization.GetName(new RequiredBuildingData(unlock.ReqBuilding, unlock.ReqBuildingLv), buildings) : "";
    }

    private EAttentionState GetAttention(Tab tab) => features.IsFeatureActive(tab.View.FeatureUnlockType) ? tab.Logic.GetAttention() : EAttentionState.None;

    private sealed record Tab(ToggleState Toggle, UiCharacterTabView View, AttentionState Badge, ICharacterTab Logic);
}

public sealed class UiCharacterUpgradeView : UiWindowView
{
    /// <summary>The name of the open tab.</summary>
    public required Label textCaption { get; init; }

    /// <summary>The tabs' toggles, each with the view that it opens.</summary>
    public required IReadOnlyList<ToggleState> toggleStates { get; init; }

    public required LivePicture heroPicture { get; init; }
}
