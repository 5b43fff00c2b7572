using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Keepshore.Engine.Loop;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Shell.Scenes;
using Newtonsoft.Json;

namespace Keepshore.Game.Debug.Saves;

/// <summary>Hands the player's save on as a copy, and goes on with one. Nothing is touched before the copy has proved whole and today's save lies beside it.</summary>
public sealed partial class SaveCopies(
    ISaveStore store, IGameDataController data, IGameDataLoadController loading, ISceneController scenes, GameDataConverter converter, GameDataMigration migration,
    IAppVersionService version, IPlayerService player, IMissionsController missions, Clock clock)
{
    /// <summary>Saves put aside that are kept; older ones are thrown away.</summary>
    private const int MostBefore = 5;

    /// <summary>How the names of copies begin that are made now. <see cref="SaveInfo"/> reads it.</summary>
    public string Title
    {
        get
        {
            string mission = missions.CurrentMission is { } current ? $" Mission{current.MissionData.Number}" : "";
            return $"{version.Version.ToString().Replace('.', '_')} Lvl{player.Player.Level}{mission}";
        }
    }

    public IReadOnlyList<string> GetNames() => store.GetNames();

    public void Export(string name)
    {
        string save = Encoding.UTF8.GetString(converter.ToBytes(data.GetCurrentGameDataForSaveOnly()));
        store.Write(name, JsonConvert.SerializeObject(new SaveData { Id = name, Data = save }));
    }

    /// <exception cref="FormatException">It is no save that this program could go on with.</exception>
    public void Import(string name)
    {
        var document = Read(store.Read(name));
        PutAside();
        loading.SetCloudSave(document);
        scenes.LoadGameLevel();
    }

    /// <summary>Keeps today's save as a copy, since another one takes its place.</summary>
    public void PutAside()
    {
        Export($"{Title} before {clock.UtcNow.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture)}");
        foreach (string old in GetNames().Where(static each => BeforePart().IsMatch(each)).OrderByDescending(static each => BeforePart().Match(each).Value).Skip(MostBefore))
            store.Delete(old);
    }

    [GeneratedRegex(@" before \d{4}-\d\d-\d\d \d\d-\d\d-\d\d$")]
    private static partial Regex BeforePart();

    private GameDataVo Read(string text)
    {
        try
        {
            string save = JsonConvert.DeserializeObject<SaveData>(text)?.Data ?? throw new FormatException("There is no save in it");
            if (!Version.TryParse(JsonConvert.DeserializeObject<Writer>(save)?.ApplicationVersion, out var writer))
                throw new FormatException("It names no version of the game");
            if (writer > version.Version)
                throw new FormatException($"It comes from version {writer}, which knows more than this one");
            byte[] bytes = Encoding.UTF8.GetBytes(save);
            migration.Migrate(writer, ref bytes);
            return converter.FromBytes(bytes);
        }
        catch (Exception e) when (e is not FormatException)
        {
            // Anybody may have written the file, so anything may be wrong with it.
            throw new FormatException(e.Message, e);
        }
    }

    /// <summary>A copy as it stands in its file.</summary>
    private sealed class SaveData
    {
        public string? Id;

        /// <summary>The whole save.</summary>
        public string? Data;
    }

    /// <summary>The program that wrote a save, which must be known before the rest can be read.</summary>
    private sealed class Writer
    {
        public string? ApplicationVersion { get; init; }
    }
}
