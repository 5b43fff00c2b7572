using System.Text;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;
using Newtonsoft.Json;

namespace Keepshore.Game.Debug.Saves;

/// <summary>Writes save documents as text, and reads such texts from this and older versions of the game.</summary>
public sealed class SaveCopyFormat(GameDataConverter converter, GameDataMigration migration, IAppVersionService version)
{
    public string Write(string name, GameDataVo document)
        => JsonConvert.SerializeObject(new SaveData { Id = name, Data = Encoding.UTF8.GetString(converter.ToBytes(document)) });

    /// <exception cref="FormatException">The text isn't a save that this program can continue.</exception>
    public GameDataVo Read(string text)
    {
        try
        {
            string save = JsonConvert.DeserializeObject<SaveData>(text)?.Data ?? throw new FormatException("It contains no save");
            if (!Version.TryParse(JsonConvert.DeserializeObject<WriterVersion>(save)?.ApplicationVersion, out var writer))
                throw new FormatException("It names no version of the game");
            if (writer > version.Version)
                throw new FormatException($"It comes from version {writer}, which is newer than this one");
            byte[] bytes = Encoding.UTF8.GetBytes(save);
            migration.Migrate(writer, ref bytes);
            return converter.FromBytes(bytes);
        }
        catch (Exception e) when (e is not FormatException)
        {
            // The file may come from anywhere, so any error can occur.
            throw new FormatException(e.Message, e);
        }
    }

    /// <summary>The content of a copy's file.</summary>
    private sealed class SaveData
    {
        public string? Id;

        /// <summary>The complete save as text.</summary>
        public string? Data;
    }

    /// <summary>Version of the program that wrote a save. It is read first, because the rest depends on it.</summary>
    private sealed class WriterVersion
    {
        public string? ApplicationVersion { get; init; }
    }
}
