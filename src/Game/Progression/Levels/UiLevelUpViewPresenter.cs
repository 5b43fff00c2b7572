using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Castle;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Shell.Pools;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Sounds;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Visuals.Cameras;
using R3;

namespace Keepshore.Game.Progression.Levels;

/// <summary>
/// Celebrates each new level of the player at home, one after the other and never while the camera shows something else. A level
/// is removed from the queue when its reward is taken; the town grows in the same step.
/// </summary>
public sealed class UiLevelUpViewPresenter(
    GameConfig gameConfig, ISceneController scenes, IGameDataController data, ICurrencyController purse, ICameraHighlightController highlights, Claims claims,
    IMainPlayerProvider players, IFeatureUnlockController features, LootShow loot, Control control, PoolController pool, CastleGrowth castle) : UiPresenter<UiLevelUpView>
{
    private const string AdPlacement = "ad_rewarded_levelup_screen";

    /// <summary>Maximum number of things that the window has room for.</summary>
    private const int MaxItems = 3;

    private RewardedOffer _offer = null!;
    private CurrencyAmount? _reward;
    private IDisposable? _attention;
    private bool _isWaiting;

    /// <summary>The level that is shown; 0 when none is.</summary>
    private int _level;

    /// <summary>Levels that are still to be celebrated. They are saved, so that none is lost when the game is left before it was shown.</summary>
    private List<int> Waiting => data.CurrentGameData.LevelUpRaw ??= [];

    private float Multiplier => gameConfig.GetAdConfigData().RwLevelUpScreenMultiplier;

    public override void Initialize()
    {
        base.Initialize();
        Hide();
        if (scenes.IsTravelLevel)
            return;
        SignalBus.GetStream<SignalUpgradeCastleLevelUpRaw>().Subscribe(_ => OpenWhenFree()).TiedTo(Disposables);
        _offer = new RewardedOffer(claims, View.larger.buttonReward, View.larger.buttonTickets, () => Take(Multiplier), otherwise: () => Take(1));
        View.buttonContinue.Clicked.Subscribe(_ => TakePlain()).TiedTo(Disposables);
        View.Back = TakePlain;
    }

    public override void Dispose()
    {
        _attention?.Dispose();
        base.Dispose();
    }

    /// <summary>Stops the hero and reserves the camera while the window is open.</summary>
    public override void Show()
    {
        _attention ??= control.Take(Controls.Movement | Controls.Camera);
        base.Show();
    }

    public override void Hide()
    {
        _attention?.Dispose();
        _attention = null;
        base.Hide();
    }

    /// <summary>Opens the window as soon as the camera is back and no other window is in use.</summary>
    private void OpenWhenFree()
    {
        if (_isWaiting || _level > 0)
            return;
        _isWaiting = true;
        highlights.WaitForPlayer(Open);
    }

    private void Open()
    {
        (_isWaiting, _level) = (false, Waiting[0]);
        gameConfig.GetLevelsConfigData().HasLevelReward(_level, out _reward);
        View.textLevel.Text = $"{_level}";
        ShowReward();
        ShowItems();
        View.OpenInFront(this);
        SignalBus.Fire(new SignalPlaySoundFx(gameConfig.GetSoundData().soundLevelUp));
        if (players.PlayerMain is { } hero)
            pool.ShowEffect("Confetti", hero.Transform.Position);
    }

    private void ShowReward()
    {
        View.rewardUiCurrencyViewBase.Show(_reward is not null);
        View.larger.Show(_reward is not null);
        View.textButtonContinueCaption.Text = Translate(_reward is null ? "general_ok" : "general_collect");
        if (_reward is null)
            return;
        var icon = _reward.Currency!.icon;
        View.rewardUiCurrencyViewBase.Draw(icon, _reward.Amount);
        View.larger.Draw(icon, Multiply(_reward, Multiplier).Amount, Translate("ui_victory_close_accept_multiplier", Multiplier));
        _offer.Present(AdPlacement);
    }

    private static CurrencyAmount Multiply(CurrencyAmount amount, float multiplier) => new(amount.Currency, (long)(amount.Amount * multiplier));

    private void ShowItems()
    {
        var items = View.collectionLevelUpUnlockedGenericUpgradeItem;
        items.Clear();
        foreach (var row in gameConfig.GetLevelsConfigData().GetDataLevelUpgradesByLevel(_level))
            Add(gameConfig.GetIcon(row.Icon), Translate(row.CaptionLoc));
        foreach (var lesson in GetNewLessons().Take(MaxItems - items.Count()))
            Add(lesson.Icon, Translate("mission_caption_UpgradeSkill_X_ToLevel_Y", Translate(lesson.GetCaptionTemplateLocalize)));
        items.Object.IsActive = items.Count() > 0;
        View.Body.SizeDelta = View.Body.SizeDelta with { Y = items.Count() > 0 ? View.height : View.heightWithoutItems };

        void Add(Picture? icon, string caption)
        {
            var item = items.AddItem();
            (item.icon.Picture, item.textCaption.Text) = (icon, caption);
        }
    }

    /// <summary>Returns the lessons that become available at this level.</summary>
    private IEnumerable<UpgradeSequence> GetNewLessons() => players.PlayerMain is { } hero && features.IsFeatureActive(EFeatureUnlockType.CharUpgrades)
        ? hero.CharacterData.UpgradeSequenceList.Where(track => track.Sequence.Any(lesson => lesson.RequiredPlayerLevel == _level))
        : [];

    /// <summary>Takes the plain reward, unless the player is watching an advert for a larger one.</summary>
    private void TakePlain()
    {
        if (!claims.IsAtAdvert)
            Take(1);
    }

    private void Take(float multiplier)
    {
        if (_level == 0)
            return;
        int level = _level;
        _level = 0;
        Waiting.Remove(level);
        if (_reward is not null)
            purse.SpendToResourcePanel(Multiply(_reward, multiplier), loot.ToWorld(View.rewardUiCurrencyViewBase.icon.Rect));
        castle.Grow(level);
        SignalBus.Fire(new SignalSaveGame());
        View.HideAnimation(this, ShowNext);
    }

    private void ShowNext()
    {
        if (Waiting.Count > 0)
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

    public required UiCollection<UiLevelUpUnlockedGenericUpgradeItem> collectionLevelUpUnlockedGenericUpgradeItem { get; init; }

    public required UiCurrencyViewBase rewardUiCurrencyViewBase { get; init; }

    /// <summary>Takes the plain reward, or only closes the window.</summary>
    public required Button buttonContinue { get; init; }

    public required Label textButtonContinueCaption { get; init; }

    public required UiLargerRewardView larger { get; init; }
}

/// <summary>One thing that a level unlocks.</summary>
public sealed class UiLevelUpUnlockedGenericUpgradeItem : UiView
{
    public required Image icon { get; init; }

    public required Label textCaption { get; init; }
}
