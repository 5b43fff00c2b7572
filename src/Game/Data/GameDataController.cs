using Keepshore.Game.Data.Records;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Data;

/// <summary>The save document as a level uses it: features change it in place and request a write.</summary>
public interface IGameDataController
{
    /// <summary>
    /// The document. Services must not read it in <c>Initialize</c>: a level that is opened without a loaded save reads the file only afterwards.
    /// </summary>
    GameDataVo CurrentGameData { get; }

    /// <summary>Raised when the player's progress was reset.</summary>
    Observable<Unit> OnReset { get; }

    /// <summary>The document, after every service has taken its part of it. Late subscribers get it at once.</summary>
    Observable<LoadedData> OnSetLoadedData { get; }

    bool IsDefaultData { get; }

    /// <summary>Returns the document, ready to be written, with the current time.</summary>
    GameDataVo GetCurrentGameDataForSaveOnly();

    /// <inheritdoc cref="IGameDataLoadController.LoadLocalData"/>
    void LoadLocalData(Action<bool>? result);

    /// <summary>Requests a write, which starts about two seconds later. Further requests until then cause no other write.</summary>
    void Save();

    /// <summary>Writes at once and returns whether the running level's progress is on the disk. If the write fails, the game tries again later.</summary>
    bool SaveNow();

    /// <summary>Deletes the player's progress. A new game begins with the next level.</summary>
    void Reset();

    /// <summary>Passes the document to all services of the level.</summary>
    void ApplyGameData();

    NoAdsOfferVo GetNoAdsOffer();
}

/// <inheritdoc cref="IGameDataController"/>
public sealed class GameDataController(
    IGameDataLoadController loaded, SaveWriter writer, Lazy<IReadOnlyList<IReset>> resets, Lazy<IReadOnlyList<ISetLoadedData>> dataSetters,
    IBalanceMigrationService balanceMigrations, PlayerNotices notices, Log log) : IGameDataController
{
    private readonly Subject<Unit> _onReset = new();
    private readonly Subject<LoadedData> _onSetLoadedData = new();
    private LoadedData? _gameData;

    public GameDataVo CurrentGameData => Loaded.GameDataVo;
    public Observable<Unit> OnReset => _onReset;
    public Observable<LoadedData> OnSetLoadedData => _gameData is { } data ? Observable.Return(data) : _onSetLoadedData;
    public bool IsDefaultData => Loaded.IsDefaultData;
    private LoadedData Loaded => loaded.CurrentGameData ?? throw new InvalidOperationException("The save is not loaded yet");

    public GameDataVo GetCurrentGameDataForSaveOnly() => loaded.GetStampedGameData();

    public void LoadLocalData(Action<bool>? result) => loaded.LoadLocalData(result);

    public void Save() => writer.Request();

    public bool SaveNow() => writer.WriteNow();

    public void Reset()
    {
        log.Info($"[{nameof(GameDataController)}] Reset()");
        loaded.Reset();
        foreach (var reset in resets.Value)
            reset.Reset();
        Save();
        _onReset.OnNext(Unit.Default);
    }

    public void ApplyGameData()
    {
        var data = Loaded;
        try
        {
            Apply(data);
            loaded.IsWritingBlocked = false;
        }
        catch
        {
            // Only some services have taken their part of the save. Writing now would replace the good save with a broken one.
            loaded.IsWritingBlocked = true;
            notices.Show("notice_save_held");
            throw;
        }
    }

    public NoAdsOfferVo GetNoAdsOffer() => GetCurrentGameDataForSaveOnly().NoAdsOffer;

    private void Apply(LoadedData data)
    {
        var document = data.GameDataVo;
        foreach (var setter in dataSetters.Value)
            setter.SetLoadedData(document, data.IsDefaultData);
        _gameData = data;
        _onSetLoadedData.OnNext(data);
        balanceMigrations.Migrate(document, data.IsDefaultData);
    }
}
