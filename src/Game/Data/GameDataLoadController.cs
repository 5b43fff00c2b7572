using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;

namespace Keepshore.Game.Data;

/// <summary>Holds the save document of the run.</summary>
public interface IGameDataLoadController
{
    /// <summary>
    /// Null until the save is loaded. It never begins with an empty document: a level that is opened without a loaded save would take that for the save
    /// and write over the player's progress.
    /// </summary>
    LoadedData? CurrentGameData { get; }

    /// <summary>The document that replaces the current one when the running level ends. Until then the level still changes the current one.</summary>
    LoadedData? NextGameData { get; }

    /// <summary>
    /// Whether writing is blocked because a level could not take the whole save; writing would lose progress. The next level that takes all of it
    /// unblocks it.
    /// </summary>
    bool IsWritingBlocked { get; set; }

    /// <summary>Reads the save. Without a readable one, a new game begins.</summary>
    /// <param name="result">Called at once, always with true.</param>
    void LoadLocalData(Action<bool>? result);

    /// <summary>Returns the current document, ready to be written, with the time.</summary>
    GameDataVo GetStampedGameData();

    /// <summary>Deletes the player's progress. A new game begins with the next level.</summary>
    void Reset();

    /// <summary>
    /// Replaces the player's save with a copy of another document, with which the next level begins. The old file becomes the backup. A document that
    /// cannot be serialized is refused.
    /// </summary>
    /// <remarks>Despite the name, the document is a copy of a save for testing.</remarks>
    void SetCloudSave(GameDataVo document);
}

/// <inheritdoc cref="IGameDataLoadController"/>
public sealed class GameDataLoadController(
    SaveReader reader, IGameDataDao dao, GameDataConverter converter, LevelSwitch levels, Clock clock, Lifetime lifetime, Log log)
    : IGameDataLoadController, IInitializable
{
    public LoadedData? CurrentGameData { get; private set; }
    public LoadedData? NextGameData { get; private set; }
    public bool IsWritingBlocked { get; set; }

    public void Initialize() => levels.Unloaded.Subscribe(_ => SwitchToNextGameData()).TiedTo(lifetime);

    public void LoadLocalData(Action<bool>? result)
    {
        var document = reader.Read();
        CurrentGameData = new LoadedData(document ?? GetDefaultData(), document is null);
        result?.Invoke(true);
    }

    public GameDataVo GetStampedGameData()
    {
        var document = CurrentGameData!.Value.GameDataVo;
        document.UtcTime = clock.UtcNow;
        return document;
    }

    public void Reset() => NextGameData = new LoadedData(GetDefaultData(), true);

    public void SetCloudSave(GameDataVo document)
    {
        try
        {
            document = converter.FromBytes(converter.ToBytes(document));
        }
        catch (Exception e)
        {
            log.Error($"[{nameof(GameDataLoadController)}] SetCloudSave: invalid save: {e.Message}");
            return;
        }
        NextGameData = new LoadedData(document, false);
        dao.SaveImmediate(document);
    }

    private GameDataVo GetDefaultData()
    {
        log.Info($"[{nameof(GameDataLoadController)}] loaded data is null create from default setting");
        return new GameDataVo { CreateAccountDateTime = clock.UtcNow, LevelPlayerVirtual = 1 };
    }

    private void SwitchToNextGameData()
    {
        if (NextGameData is var (document, isDefault))
            CurrentGameData = new LoadedData(document, isDefault);
        NextGameData = null;
    }
}
