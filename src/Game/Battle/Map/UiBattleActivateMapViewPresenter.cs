using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Construction.Castle;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Battle.Map;

/// <summary>The map with the button to sail to the next island.</summary>
public interface IUiBattleActivateMapViewPresenter
{
    /// <summary>Emits when the player sails to an island.</summary>
    Observable<Unit> OnBattleActivateMap { get; }

    Observable<IUiPresenter> OnShow { get; }

    Observable<IUiPresenter> OnHide { get; }

    /// <summary>
    /// Shows after a victory how the next island opens. Then the player may sail on, unless he has reached a new level, which is shown at home. After a
    /// defeat he returns home at once.
    /// </summary>
    /// <param name="complete">Called to return home without an offer to sail on.</param>
    void ShowMapExpandBorder(int levelIndex, bool isWin, Action? complete);
}

/// <inheritdoc cref="IUiBattleActivateMapViewPresenter"/>
public sealed class UiBattleActivateMapViewPresenter(
    UiMap2DViewPresenter map, ArmyTransfer army, GameConfig config, ISceneController scenes, LevelSwitch levels, ICastleLevelUpController castle,
    IUiCharactersIndicatorViewPresenter indicators, IInputProvider input) : UiPresenter<UiBattleActivateMapView>, IUiBattleActivateMapViewPresenter
{
    private readonly Subject<Unit> _onBattleActivateMap = new();

    /// <summary>Whether the player has opened the map himself, and can return to where he was. After a victory, he has to choose where to sail.</summary>
    private bool _canReturn;

    public Observable<Unit> OnBattleActivateMap => _onBattleActivateMap;

    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = false;
        Observable.Merge(View.buttonBattleActivateMap.Clicked, View.buttonSailOn.Clicked, map.OnBattleActivateMap)
            .Where(_ => View.buttonsGroup.IsActive).Subscribe(_ => Attack()).TiedTo(Disposables);
        View.buttonClose.Clicked.Subscribe(_ => Close()).TiedTo(Disposables);
        View.homeBtn.Clicked.Subscribe(_ => GoHome()).TiedTo(Disposables);
        View.Back = () =>
        {
            if (View.buttonsGroup.IsActive)
                Close();
        };
        // If the island cannot be loaded, the player can choose again.
        levels.Failed.Where(_ => View.IsShow()).Subscribe(_ => ShowMap()).TiedTo(Disposables);
    }

    public void Open()
    {
        _canReturn = true;
        indicators.Hide();
        if (!config.gameMapEnable)
        {
            Attack();
            return;
        }
        input.ShowInput(false);
        ShowMap();
    }

    public void ShowMapExpandBorder(int levelIndex, bool isWin, Action? complete)
    {
        _canReturn = false;
        indicators.Hide();
        if (!config.gameMapEnable || !isWin)
        {
            complete?.Invoke();
            return;
        }
        map.Open(levelIndex);
        map.ShowMapExpandBorder(levelIndex, config.mapAutoClose || castle.HasLevelUp() ? complete : OfferNextIsland);
    }

    private void ShowMap()
    {
        map.Open(scenes.CurrentLevelIndex);
        ShowControls();
    }

    private void OfferNextIsland()
    {
        map.SetCastleAttackState(scenes.CurrentLevelIndex, show: true);
        ShowControls();
    }

    private void ShowControls()
    {
        View.buttonsGroup.IsActive = true;
        View.buttonBattleActivateMap.Object.IsActive = !scenes.IsTravelLevel;
        View.homeBtn.Object.IsActive = scenes.IsTravelLevel;
        // Before the end of a battle, he would give it up.
        View.homeBtn.IsCostly = _canReturn;
        View.buttonSailOn.Object.IsActive = !_canReturn;
        View.textSailOn.Text = Translate("ui_battle_lvl_caption", scenes.CurrentLevelIndex + 1);
        View.textCaption.Text = _canReturn ? View.textSailOn.Text : Translate("map_choice");
        View.OpenInFront(this);
    }

    private void Attack()
    {
        View.buttonsGroup.IsActive = false;
        SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_attack_map"));
        _onBattleActivateMap.OnNext(Unit.Default);
        if (!scenes.IsTravelLevel)
        {
            AnalyticEvents.MapClickAttack(scenes.LastLevelIndex, scenes.GetLastLevelName);
            army.Embark();
        }
        scenes.LoadTravelLevel(scenes.CurrentLevelIndex);
    }

    private void Close()
    {
        if (!_canReturn)
        {
            GoHome();
            return;
        }
        input.ShowInput(true);
        map.Close();
        Hide();
        SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_map_close"));
        indicators.Show();
    }

    private void GoHome()
    {
        AnalyticEvents.MapClickHome(scenes.LastLevelIndex, scenes.GetLastLevelName);
        View.buttonsGroup.IsActive = false;
        scenes.LoadGameLevel();
    }
}

public sealed class UiBattleActivateMapView : UiViewCanvasGroup
{
    public required Label textCaption { get; init; }

    /// <summary>Sails to the next island from home.</summary>
    public required Button buttonBattleActivateMap { get; init; }

    /// <summary>Sails to the next island from the one that was won.</summary>
    public required Button buttonSailOn { get; init; }

    /// <summary>Names that island.</summary>
    public required Label textSailOn { get; init; }

    public required Button buttonClose { get; init; }
    public required Button homeBtn { get; init; }

    /// <summary>Holds all controls of the map.</summary>
    public required SceneObject buttonsGroup { get; init; }
}
