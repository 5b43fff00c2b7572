using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Migrations;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Data;

/// <inheritdoc cref="IGameDataLoadController"/>
public sealed class GameDataLoadController(
    IGameDataDao dao, ISceneController scenes, IDataMigrationService migrations, Preferences preferences, PlayerNotices notices, Clock clock, Log log) : IGameDataLoadController
{
    public LoadedData CurrentGameData { get; private set; }

    public bool IsWritingBlocked { get; private set; }

    public void LoadLocalData(Action<bool>? result)
    {
        migrations.Migrate();
        bool isKept = dao.Exists();
        var document = isKept ? dao.Load() : null;
        if (isKept && document is null)
            notices.Tell("notice_save_lost");
        else if (dao.KeptAside.Count > 0)
            notices.Tell("notice_save_backup");
        if (preferences.IsDamaged)
            notices.Tell("notice_settings_lost");
        SetGameData(document ?? GetDefaultData(), document is null);
        result?.Invoke(true);
    }

    public void Reset() => SetGameData(GetDefaultData(), true);

    public void SetCloudSave(GameDataVo document)
    {
        if (document.LevelVo is null)
        {
            log.Error($"[{nameof(GameDataLoadController)}] SetCloudSave: the document has no level part");
            return;
        }
        SetGameData(document, false);
        dao.SaveImmediate(document);
    }

    public void BlockWriting() => IsWritingBlocked = true;

    private GameDataVo GetDefaultData()
    {
        log.Info($"[{nameof(GameDataLoadController)}] loaded data is null create from default setting");
        return new GameDataVo { CreateAccountDateTime = clock.UtcNow, LevelPlayerVirtual = 1 };
    }

    private void SetGameData(GameDataVo document, bool isDefault)
    {
        CurrentGameData = new LoadedData(document, isDefault);
        scenes.SetCurrentLevelIndex(document.LastLevelIndex);
    }
}
