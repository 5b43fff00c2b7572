using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Debug.Saves;

/// <summary>
/// Exports the player's save as a copy, and continues with any copy. The copies are in a shared store if the settings name one, otherwise in a folder. Nothing
/// changes before a copy has arrived and is valid. Answers are handed over in the game's own steps, and none after the level has ended.
/// </summary>
public sealed class SaveCopies(
    SaveFolder folder, SharedSaveStore shared, GameConfig config, IGameDataController data, IGameDataLoadController loading, ISceneController scenes,
    SaveCopyFormat format, IAppVersionService version, IPlayerService player, IMissionsController missions) : ITickable
{
    private const string Punctuation = " -_.,()";

    private readonly List<(Task Work, Action End)> _waiting = [];

    /// <summary>Beginning of the names of new copies, in the form that <see cref="SaveInfo"/> reads.</summary>
    public string Title
    {
        get
        {
            string mission = missions.CurrentMission is { } current ? $" Mission{current.MissionData.Number}" : "";
            return $"{version.Version.ToString().Replace('.', '_')} Lvl{player.Player.Level}{mission}";
        }
    }

    private ISaveStore Store => config.debugSaveStoreUrl.Length > 0 ? shared : folder;

    /// <summary>Returns whether a copy can have this name. Only characters that every system allows in file names are valid.</summary>
    public static bool IsValidName(string name)
        => name.Length is > 0 and <= 100 && name.All(static letter => char.IsAsciiLetterOrDigit(letter) || Punctuation.Contains(letter));

    /// <param name="fail">Called with the reason instead of the first callback. The same applies to the other operations.</param>
    public void GetNames(Action<IReadOnlyCollection<string>> done, Action<string> fail) => Start(Store.GetNames, work => done(work.Result), fail);

    public void Export(string name, Action done, Action<string> fail)
        => Start(() => Store.Write(name, format.Write(name, data.GetCurrentGameDataForSaveOnly())), _ => done(), fail);

    /// <summary>Replaces the player's game by a copy, and starts it.</summary>
    public void Import(string name, Action<string> fail) => Start(() => Store.Read(name), work =>
    {
        loading.SetCloudSave(format.Read(work.Result));
        scenes.LoadGameLevel();
    }, fail);

    public void Tick()
    {
        for (int i = _waiting.Count - 1; i >= 0; i--)
        {
            var (work, end) = _waiting[i];
            if (!work.IsCompleted)
                continue;
            _waiting.RemoveAt(i);
            end();
        }
    }

    private static void Try(Action action, Action<string> fail)
    {
        try
        {
            action();
        }
        catch (Exception e) when (e is FormatException or IOException or UnauthorizedAccessException)
        {
            fail(e.Message);
        }
    }

    private void Start<TTask>(Func<TTask> begin, Action<TTask> done, Action<string> fail) where TTask : Task => Try(() =>
    {
        var work = begin();
        _waiting.Add((work, () => Try(() =>
        {
            // Throws the exception of the work itself.
            work.GetAwaiter().GetResult();
            done(work);
        }, fail)));
        // A folder has answered already.
        Tick();
    }, fail);
}
