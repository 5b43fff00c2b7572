using Keepshore.Engine.Display;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Logging;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Services.Remote;

/// <summary>Replaces shipped tables and settings with those of the publisher, once per run, before the first level begins.</summary>
public sealed class RemoteTables(
    IPelorin pelorin, GameConfig config, ISceneController scenes, IRemoteLogger logger, Quality quality, PlatformFacts facts, Log log) : IInitializable
{
    private const int MinFrameRate = 30;

    /// <summary>A member that publishers may send, although its table always comes from the game.</summary>
    private const string DailyMissions = "daily_missions_data";

    /// <summary>Sets what doesn't depend on the publisher, once per run, so that the choice of a tester lasts.</summary>
    public void Initialize()
    {
        quality.HasBlobShadows = config.qualityFakeShadowsEnabledAndroid;
        quality.HasOutlines = config.outlineFeatureEnabled;
    }

    public void ApplyConfig()
    {
        log.Info($"[GameSceneInstallers] UseRemoteConfig = {config.useRemoteConfig}");
        if (!config.useRemoteConfig)
            return;
        log.Info($"[GameSceneInstallers] Pelorin gameConfig camera_preset = {pelorin.GameConfig.camera_preset}");
        if (scenes.IsApplyRemoteData)
            return;
        scenes.IsApplyRemoteData = true;
        if (pelorin.HasGameConfig)
            CheckAndReplaceTables();
        else
            log.Error($"[{nameof(RemoteTables)}] The publisher has no configuration, so the shipped tables are used");
        ApplySettings(pelorin.GameConfig);
        config.Apply(facts.Experiment.Settings);
        Initialize();
        SetQualityLevel();
        SetRemoteConfigLogLevel();
    }

    /// <summary>Names what the publisher's rows have in vain, besides the faults of the shipped tables.</summary>
    private void CheckAndReplaceTables()
    {
        string[] settings = [.. FieldWriter.FieldsOf(typeof(PelorinGameConfig)).Select(static field => field.Name)];
        foreach (string key in pelorin.GameConfig.Tables.Except(config.RemoteKeys))
        {
            log.Warning($"[{nameof(RemoteTables)}] game_settings has an unknown member {key}, which is ignored"
                + (key == DailyMissions ? ". The daily goals can't be replaced" : Suggestion.For(key, config.RemoteKeys.Concat(settings))));
        }
        var said = config.FindFaults().ToList();
        using (log.Entries.Subscribe(entry => said.Add(entry.Text)))
            ReplaceTables();
        config.NameFaults(said);
    }

    /// <summary>Replaces all tables for which the publisher has rows. One line of the log names the others, which stay as they are.</summary>
    private void ReplaceTables()
    {
        var missing = new List<string>();
        foreach (string key in config.RemoteKeys)
        {
            if (pelorin.GameConfig.GetTable(key) is { Length: > 0 } rows)
                config.ReplaceTable(key, rows);
            else if (!config.Describe(key).IsChange)
                missing.Add(config.Describe(key).Label);
        }
        if (missing.Count > 0)
            log.Warning($"GameSceneInstallers GetActualData error not set data from remote config. Path = {string.Join(", ", missing)}");
    }

    /// <summary>Applies the publisher's single settings. They override the tables.</summary>
    private void ApplySettings(PelorinGameConfig publisher)
    {
        config.defaultCameraPreset = publisher.camera_preset;
        config.gameMapEnable = publisher.gameMapEnable == 1;
        config.uiHintArrowEnable = publisher.ui_hint_arrow_enable == 1;
        config.ballistaPromoButtonEnable = publisher.ballista_promo_button_enable == 1;
    }

    private void SetQualityLevel()
    {
        quality.HasShadows = config.qualityShadowsEnabledAndroid;
        if (config.qualityFPSMaxAndroid >= MinFrameRate)
            quality.FrameRate = Math.Min(config.qualityFPSMaxAndroid, Clock.StepsPerSecond);
    }

    private void SetRemoteConfigLogLevel()
        => logger.OverrideLogLevelMask(config.logSendErrors ? logger.LogLevelMask | ELogLevel.Error : logger.LogLevelMask & ~ELogLevel.Error);
}
