using System.Globalization;
using System.Text.RegularExpressions;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Debug.Saves;

/// <summary>
/// Exports the player's save as a copy, and continues with any copy. Nothing changes before the copy is validated and the current save is kept beside it.
/// </summary>
public sealed partial class SaveCopies(
    SaveFolder folder, IGameDataController data, IGameDataLoadController loading, ISceneController scenes, SaveCopyFormat format, IAppVersionService version,
    IPlayerService player, IMissionsController missions, Clock clock)
{
    /// <summary>Maximum number of replaced saves to keep. Older ones are deleted.</summary>
    private const int MaxReplacedSaves = 5;

    /// <summary>Beginning of the names of new copies, in the form that <see cref="SaveInfo"/> reads.</summary>
    public string Title
    {
        get
        {
            string mission = missions.CurrentMission is { } current ? $" Mission{current.MissionData.Number}" : "";
            return $"{version.Version.ToString().Replace('.', '_')} Lvl{player.Player.Level}{mission}";
        }
    }

    public IReadOnlyList<string> GetNames() => folder.GetNames();

    public void Export(string name) => folder.Write(name, format.Write(name, data.GetCurrentGameDataForSaveOnly()));

    /// <exception cref="FormatException">The copy isn't a save that this program can continue.</exception>
    public void Import(string name)
    {
        var document = format.Read(folder.Read(name));
        PutAside();
        loading.SetCloudSave(document);
        scenes.LoadGameLevel();
    }

    /// <summary>Keeps the current save as a copy before another one replaces it.</summary>
    public void PutAside()
    {
        Export($"{Title} before {clock.UtcNow.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture)}");
        foreach (string old in GetNames().Where(static each => ReplacedSuffix().IsMatch(each))
            .OrderByDescending(static each => ReplacedSuffix().Match(each).Value).Skip(MaxReplacedSaves))
            folder.Delete(old);
    }

    /// <summary>Matches the end of the names of replaced saves.</summary>
    [GeneratedRegex(@" before \d{4}-\d\d-\d\d \d\d-\d\d-\d\d$")]
    private static partial Regex ReplacedSuffix();
}
