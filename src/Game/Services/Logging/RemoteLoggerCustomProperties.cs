/*
 * Registers a table of named getters with the logger in Initialize and removes the same names in
 * Dispose; the logger calls the getters for each message it writes, so the values are current, not
 * those of registration.
 */
using System.Globalization;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Remote;

namespace Keepshore.Game.Services.Logging;

/// <summary>Adds the versions, the level and the player's progress to log messages while a level runs.</summary>
public sealed class RemoteLoggerCustomProperties(
    IRemoteLogger logger, PlatformFacts facts, GameConfig config, IPelorin pelorin, IGameDataLoadController save, LevelSwitch levels)
    : IInitializable, IDisposable
{
    /// <summary>
    /// Initialize and Dispose both walk this table, so a new entry needs no other change.
    /// </summary>
    private readonly (string Name, Func<string> Value)[] _properties =
    [
        ("buildId", () => facts.Build),
        ("store", () => config.storeType.ToString()),
        // The version of the publisher's library, not of a configuration.
        ("plConfig", () => pelorin.IsInitialized ? pelorin.BuildVersion : "not initialized"),
        ("playerLevel", () => ToText(save.CurrentGameData?.GameDataVo.PlayerLevel)),
        ("missionLevel", () => ToText(save.CurrentGameData?.GameDataVo.MissionIndex + 1)),
        ("scene", () => levels.Active),
    ];

    public void Initialize()
    {
        foreach (var (name, value) in _properties)
            logger.AddCustomProperty(name, value);
    }

    public void Dispose()
    {
        foreach (var (name, _) in _properties)
            logger.RemoveCustomProperty(name);
    }

    /// <summary>
    /// Without loaded game data the number is null, even after the + 1 of the mission, and is
    /// written as -1. A mission index of 0 is written as 1.
    /// </summary>
    private static string ToText(int? number) => (number ?? -1).ToString(CultureInfo.InvariantCulture);
}
