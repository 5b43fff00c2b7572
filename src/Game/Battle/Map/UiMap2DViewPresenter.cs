using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Battle.Map;

/// <summary>The map of the islands: those that are won, the next one, and those that are locked.</summary>
public sealed class UiMap2DViewPresenter(
    GameConfig config, AssetStore assets, PoolController pool, IGameDataController data, ISceneController scenes, StoryPosition story, TweenSystem tweens)
    : UiPresenter<UiMap2DView>
{
    /// <summary>Asset folder of the lands and the pictures on them, named as in the tables.</summary>
    public const string Folder = "Game/MapComponents";

    /// <summary>Maximum number of islands drawn from the current one on, including it.</summary>
    private const int MaxIslandsFromCurrent = 20;

    private readonly Subject<Unit> _onBattleActivateMap = new();

    /// <summary>The islands in the order in which the player reaches them.</summary>
    private readonly List<UiMapCastleView> _castles = [];

    /// <summary>Emits when the player presses the next island at home. On a journey, pressing it does nothing.</summary>
    public Observable<Unit> OnBattleActivateMap => _onBattleActivateMap;

    /// <summary>Returns the index of a level's island on the map. Indices beyond the last island begin again with the first one.</summary>
    public static int GetActiveCastleIndex(int currentLevelIndex, int maxCount) => maxCount > 0 ? currentLevelIndex % maxCount : currentLevelIndex;

    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = false;
    }

    public void Open(int currentLevelIndex)
    {
        Show();
        View.Object.SiblingIndex = int.MaxValue;
        if (_castles.Count == 0)
            BuildLands(currentLevelIndex);
        int current = GetActiveCastleIndex(currentLevelIndex, _castles.Count);
        if (current >= _castles.Count)
            return;
        View.scrollRect.ScrollToCenter(_castles[current].Object.Require<Rect>(), tweens);
        for (int i = 0; i < _castles.Count; i++)
            ShowCastle(i, current, firstLevel: currentLevelIndex - current);
        if (data.CurrentGameData.HasShowMap)
            return;
        data.CurrentGameData.HasShowMap = true;
        SignalBus.Fire(new SignalSaveGame());
    }

    public void Close() => Hide();

    /// <summary>Shows the result of a victory: the stars of the island, and the next one being unlocked.</summary>
    public void ShowMapExpandBorder(int currentLevelIndex, Action? complete)
    {
        int index = GetActiveCastleIndex(currentLevelIndex, _castles.Count);
        if (index >= _castles.Count)
        {
            complete?.Invoke();
            return;
        }
        View.shield.IsActive = true;
        var (won, stars) = (_castles[index], StarsOf(currentLevelIndex));
        won.ShowAttack(false);
        won.castleVisual.rootSelect.IsActive = false;
        won.uiStarsView.Show(true);
        won.uiStarsView.SetStarsCount(stars, showAnimation: true);
        tweens.RealDelay(won.uiStarsView.spawnStarsDelay * stars, () =>
        {
            won.castleVisual.Show(CastleState.Done);
            won.castleVisual.rootFxDone.IsActive = true;
            tweens.RealDelay(won.castleVisual.ShowDoneAnimation(), () =>
            {
                won.castleVisual.rootFxDone.IsActive = false;
                UnlockIsland((index + 1) % _castles.Count, complete);
            }).TiedTo(View);
        }).TiedTo(View);
    }

    /// <summary>Shows or hides the badge of an island that can be attacked.</summary>
    /// <param name="castleLevel">Index of the island's level.</param>
    public void SetCastleAttackState(int castleLevel, bool show)
    {
        if (_castles.ElementAtOrDefault(GetActiveCastleIndex(castleLevel, _castles.Count)) is not { } castle)
            return;
        // The next round through the islands may have begun.
        Describe(castle, castleLevel);
        castle.ShowAttack(show);
        castle.castleVisual.rootSelect.IsActive = show;
    }

    /// <summary>
    /// Creates the lands, but not those far beyond the current island. Won islands stay on the map, because the player reaches them again after the last
    /// one.
    /// </summary>
    private void BuildLands(int currentLevelIndex)
    {
        var lands = assets.LoadAll<Template<UiMapBackground>>(Folder);
        foreach (var row in config.GetMapTableData().TableData)
        {
            if (pool.GetOrCreateByNameFromArray(row.Background, View.rootBackgrounds, lands) is not { } land)
                continue;
            if (_castles.Count + land.uiMapCastleView.Count > currentLevelIndex + MaxIslandsFromCurrent)
            {
                land.Object.Destroy();
                return;
            }
            // The way leads upwards, so each land is placed above the previous one.
            land.Object.SiblingIndex = 0;
            land.imageConnector.Object.IsActive = row.Connector.Length > 0;
            land.imageConnector.Picture = Find(row.Connector, View.defaultConnector);
            foreach (var (i, spot) in land.uiMapCastleView.Index())
                AddCastle(spot, config.GetMapTableData().GetCastleBgVisualFromIndex(i, row));
        }
    }

    private void AddCastle(SceneObject spot, string ground)
    {
        int index = _castles.Count;
        string icon = config.GetIslandsTableData().GetCastleIcon(index);
        if (icon.Length == 0)
            return;
        var castle = pool.Spawn(View.uiMapCastleViewPrefab, spot);
        castle.imageGround.Object.IsActive = ground.Length > 0;
        castle.imageGround.Picture = Find(ground, View.defaultCastleBgVisual);
        castle.castleVisual.imageCastle.Picture = Find(icon, View.defaultCastleVisual);
        castle.castleVisual.buttonSelect.Clicked.Subscribe(_ => SelectCastle(castle)).TiedTo(castle);
        _castles.Add(castle);
    }

    private Picture Find(string name, Picture fallback) => assets.Load<Picture>($"{Folder}/{name}") ?? fallback;

    /// <param name="firstLevel">Index of the level that begins the player's present round through the islands.</param>
    private void ShowCastle(int index, int current, int firstLevel)
    {
        var castle = _castles[index];
        Describe(castle, firstLevel + index);
        int stars = index < current ? StarsOf(firstLevel + index) : 0;
        castle.castleVisual.Show(index > current ? CastleState.Locked : index < current ? CastleState.Done : CastleState.Active);
        castle.castleVisual.buttonSelect.IsInteractable = index == current;
        castle.castleVisual.rootIsHard.IsActive = index == current && castle.IsHard && !scenes.IsTravelLevel;
        castle.ShowAttack(index == current);
        castle.uiStarsView.Show(stars > 0);
        castle.uiStarsView.SetStarsCount(stars, showAnimation: false);
        if (!data.CurrentGameData.HasShowMap)
            castle.castleVisual.ShowArriveAnimation();
    }

    /// <summary>Sets whether an island is hard, and the words of the warning.</summary>
    private void Describe(UiMapCastleView castle, int levelIndex)
    {
        castle.IsHard = config.GetIslandsTableData().GetCastleIsHard(levelIndex);
        castle.textHard.Text = Translate(story.IsReadyFor(levelIndex + 1) ? "map_hard_ready" : "map_hard_train");
    }

    private int StarsOf(int levelIndex) => data.CurrentGameData.CompleteLevelStarsCount.GetValueOrDefault(levelIndex);

    private void SelectCastle(UiMapCastleView castle)
    {
        if (scenes.IsTravelLevel)
            return;
        castle.castleVisual.buttonSelect.IsInteractable = false;
        _onBattleActivateMap.OnNext(Unit.Default);
    }

    private void UnlockIsland(int next, Action? complete)
    {
        var castle = _castles[next];
        if (next > 0)
        {
            View.scrollRect.ScrollToCenter(castle.Object.Require<Rect>(), tweens, View.durationScrollToUnlockCastle, Unlock, View.typeScroll);
            return;
        }
        // After the last island, the first one follows again and the others are locked.
        foreach (var other in _castles)
        {
            other.castleVisual.Show(CastleState.Locked);
            other.castleVisual.buttonSelect.IsInteractable = false;
            other.ShowAttack(false);
            other.uiStarsView.Hide();
        }
        View.scrollRect.ScrollToCenter(castle.Object.Require<Rect>(), tweens);
        Unlock();

        void Unlock()
        {
            SignalBus.Fire(new SignalPlaySoundFx(config.GetSoundData().soundUnlockFeature));
            tweens.RealDelay(castle.castleVisual.ShowUnlockAnimation(), () =>
            {
                castle.castleVisual.Show(CastleState.Active);
                castle.castleVisual.rootSelect.IsActive = false;
                tweens.RealDelay(View.durationFinalDelayWithUnlockCastle, () => complete?.Invoke()).TiedTo(View);
            }).TiedTo(View);
        }
    }
}

/// <summary>A map that scrolls vertically, with the lands one above the other.</summary>
public sealed class UiMap2DView : UiView
{
    public required Template<UiMapCastleView> uiMapCastleViewPrefab { get; init; }
    public required SceneObject rootBackgrounds { get; init; }
    public required Scroll scrollRect { get; init; }

    /// <summary>Keeps presses from the islands after a victory, until the player leaves the level.</summary>
    public required SceneObject shield { get; init; }

    /// <summary>Replaces a picture that a table names but that does not exist. Where a table names none, nothing is shown.</summary>
    public required Picture defaultConnector { get; init; }

    /// <inheritdoc cref="defaultConnector"/>
    public required Picture defaultCastleVisual { get; init; }

    /// <inheritdoc cref="defaultConnector"/>
    public required Picture defaultCastleBgVisual { get; init; }

    /// <summary>Duration of the scroll to an island that is being unlocked, in seconds.</summary>
    public float durationScrollToUnlockCastle { get; init; } = 1;

    public Ease typeScroll { get; init; } = Eases.InOutBack;

    /// <summary>Pause after an island was unlocked, in seconds.</summary>
    public float durationFinalDelayWithUnlockCastle { get; init; } = 1.5f;
}
