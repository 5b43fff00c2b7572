using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Construction.Castle;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Progression.Levels;

/// <summary>
/// Celebrates each new level of the player at home, one after the other. A level is removed from the queue when its reward is taken; the town grows in the
/// same step.
/// </summary>
public sealed class UiLevelUpViewPresenter(
    GameConfig gameConfig, ISceneController scenes, IGameDataController data, TownGrowth town, LevelReward reward, FreeMoment moment, TweenSystem tweens)
    : UiPresenter<UiLevelUpView>
{
    /// <summary>The level that is shown, until its reward is taken; otherwise 0.</summary>
    private int _level;

    /// <summary>Levels that are still to be celebrated. They are saved, so that none is lost when the player leaves the game first.</summary>
    private List<int> NewLevels => data.CurrentGameData.LevelUpRaw;

    public override void Initialize()
    {
        base.Initialize();
        Hide();
        if (scenes.IsTravelLevel)
            return;
        SignalBus.GetStream<SignalUpgradeCastleLevelUpRaw>().Subscribe(_ => OpenWhenFree()).TiedTo(Disposables);
        OnHide.Subscribe(_ => ShowNext()).TiedTo(Disposables);
        reward.Initialize(View, Take);
    }

    private void OpenWhenFree() => tweens.When(() => moment.IsNow, Open).TiedTo(View);

    private void Open()
    {
        if (_level > 0 || NewLevels.Count == 0)
            return;
        _level = NewLevels[0];
        View.textLevel.Text = $"{_level}";
        reward.Show(_level);
        ShowItems();
        View.OpenInFront(this);
        SignalBus.Fire(new SignalPlaySoundFx(gameConfig.GetSoundData().soundLevelUp));
    }

    private void ShowItems()
    {
        var items = View.collectionLevelUpUnlockedGenericUpgradeItem;
        items.Clear();
        foreach (var row in gameConfig.GetLevelsConfigData().GetDataLevelUpgradesByLevel(_level))
        {
            var item = items.AddItem();
            item.icon.Picture = gameConfig.GetIcon(row.Icon);
            item.textCaption.Text = Translate(row.CaptionLoc);
        }
        View.rootItems.IsActive = items.Count() > 0;
        View.Body.SizeDelta = View.Body.SizeDelta with { Y = items.Count() > 0 ? View.height : View.heightWithoutItems };
    }

    private void Take(float multiplier)
    {
        if (_level == 0)
            return;
        int level = _level;
        _level = 0;
        NewLevels.Remove(level);
        reward.Pay(multiplier);
        town.Grow(level);
        SignalBus.Fire(new SignalSaveGame());
        View.HideAnimation(this);
    }

    private void ShowNext()
    {
        if (NewLevels.Count > 0)
            OpenWhenFree();
        else
            SignalBus.Fire(new SignalUpgradeCastleLevelUpRawComplete());
    }
}

/// <summary>View of a new player level, with what it unlocks and its reward.</summary>
public sealed class UiLevelUpView : UiViewCanvasGroup
{
    /// <summary>Height of the window, in units of the canvas.</summary>
    public required float height { get; init; }

    /// <summary>Height of the window for a level that unlocks nothing.</summary>
    public required float heightWithoutItems { get; init; }

    public required Label textLevel { get; init; }

    /// <summary>Shown for levels that unlock something.</summary>
    public required SceneObject rootItems { get; init; }

    public required UiCollection<UiLevelUpUnlockedGenericUpgradeItem> collectionLevelUpUnlockedGenericUpgradeItem { get; init; }
    public required UiCurrencyViewBase rewardUiCurrencyViewBase { get; init; }

    /// <summary>Takes the plain reward, or only closes the window.</summary>
    public required Button buttonContinue { get; init; }

    public required Label textButtonContinueCaption { get; init; }
    public required UiLargerRewardView largerReward { get; init; }
}

/// <summary>One thing that a level unlocks.</summary>
public sealed class UiLevelUpUnlockedGenericUpgradeItem : UiView
{
    public required Image icon { get; init; }
    public required Label textCaption { get; init; }
}
