using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Data;

/// <summary>Reads the save when the program starts, and tells the player if progress or settings were lost.</summary>
public sealed class SaveReader(IGameDataDao dao, IDataMigrationService migrations, Preferences preferences, PlayerNotices notices)
{
    /// <returns>Null in a new game, and if no readable save is left.</returns>
    public GameDataVo? Read()
    {
        migrations.Migrate();
        bool hasSave = dao.Exists();
        var document = hasSave ? dao.Load() : null;
        if (hasSave && document is null)
            notices.Show("notice_save_lost");
        if (preferences.IsDamaged)
            notices.Show("notice_settings_lost");
        return document;
    }
}
