/*
 * Sets up the container for the whole run. The config and the words are read while the installer
 * is constructed; Install then marks the build type, binds platform services, controllers and
 * providers, completes the config and binds it, and ends with the installers for the levels. The
 * methods share the one config object, which several of them change, so their order matters
 * wherever a value is read at once and not in a factory.
 */
using Keepshore.Engine.Assets;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Debug;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Platform;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Logging;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Services.Sounds;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Composition;

/// <summary>
/// Binds most of the services that live for the whole run. They are initialized in the order of their bindings, unless a binding sets another order.
/// </summary>
public sealed class ProjectContextInstaller(AssetStore assets, PlatformFacts facts, IFileStore files, ITablePages tables, Log log, bool isDebug) : IInstaller
{
    /// <summary>Order of the services that provide texts: before all others, which may request some.</summary>
    private const int FirstToInitialize = -100;

    /// <summary>
    /// Only reads the tables, before anything is bound. Their values take effect in BindSettings.
    /// </summary>
    private readonly GameConfig _gameConfig = ReadTables(assets, tables, log);
    private readonly Words _words = ReadWords(log);

    public void Install(Bindings bind)
    {
        log.Info($"[{nameof(ProjectContextInstaller)}] InstallBindings");
        SetDebugVersion();
        BindPlatform(bind);
        BindControllers(bind);
        BindProviders(bind);
        BindSettings(bind);
        BindSceneInstallers(bind);
    }

    private static GameConfig ReadTables(AssetStore assets, ITablePages tables, Log log)
    {
        var config = new GameConfig(assets, log, GameTables.All);
        config.ReadTables(tables);
        return config;
    }

    private static Words ReadWords(Log log)
    {
        var words = new Words(Words.ShippedFolder, log);
        words.Require();
        return words;
    }

    private static void BindControllers(Bindings bind)
    {
        bind.Single<Analytics>().ToItself().Eager();
        bind.Single<AnrWatcher>();
        bind.Single<ApplicationState>();
        bind.Single<LevelTransition>();
        bind.Single<SceneController>();
        bind.Single<SoundController>();
        bind.Single<AnalyticsController>();
        bind.Single<SaveReader>();
        bind.Single<GameDataLoadController>().Eager();
        bind.Single<RemoteConfigController>();
        bind.Single<SupportPage>();
    }

    private static void BindProviders(Bindings bind)
    {
        bind.Single<GameSettingsProvider>().Eager();
        // The order puts both localization services ahead of the controllers, although those are
        // bound earlier.
        bind.Single<LocalizationSetter>().Order(FirstToInitialize);
        bind.Single<LocalizationProviderPelorin>().Order(FirstToInitialize);
        bind.Single<MarketOrdersDatabase>();
    }

    private void BindSettings(Bindings bind)
    {
        // The sequence decides which value wins: the tables come first, and the settings of the
        // experiment are applied over them. The config is bound once it is complete.
        _gameConfig.ApplyTables();
        if (isDebug)
            CheckLanguages();
        _gameConfig.useRemoteConfig = facts.Experiment.Remote is not null;
        _gameConfig.Apply(facts.Experiment.Settings);
        bind.Instance(_gameConfig);
    }

    /// <summary>Reads all languages, so that a translator reads at once what is wrong in any of them.</summary>
    private void CheckLanguages()
    {
        // The result is dropped, because the request itself makes the language be read.
        foreach (string language in _gameConfig.GetAvailableLanguages())
            _words.Of(language);
    }

    /// <summary>Binds the installers that give each level its services, in this order.</summary>
    private void BindSceneInstallers(Bindings bind)
    {
        bind.Single<GameSceneInstallers>();
        bind.Single<GameUiInstaller>();
        bind.Single<BuildingInstaller>();
        bind.Single<OfferInstaller>();
        bind.Single<BalanceMigrationInstaller>();
        // A release build stops after the five installers above, and a debug build adds two more
        // behind them.
        if (!isDebug)
            return;
        bind.Single<DebugInstaller>();
        bind.Single<UIDevelopSceneInstaller>();
    }

    private void SetDebugVersion()
    {
        log.Info($"[{nameof(ProjectContextInstaller)}] SetDebugVersion isDebug = {isDebug}");
        _gameConfig.BuildType = isDebug ? EBuildType.Debug : EBuildType.Release;
    }

    private void BindPlatform(Bindings bind)
    {
        bind.Instance(facts);
        bind.Instance(files);
        bind.Single<Preferences>();
        BindLogger(bind);
        bind.Instance(_words);
        bind.Single<Pelorin>();
        bind.Single<AdvertCards>();
        bind.Single<RemoteTables>();
        bind.Single<TableExport>();
        // Copied from the template once. The two loading views below are taken from this copy, so
        // they belong to the same objects.
        bind.Single(services => services.Copy(assets.Require<Template<ProjectObjects>>(ProjectObjects.Path))).Eager();
        bind.Single(static services => services.Get<ProjectObjects>().uiLoadingView).ToItself();
        bind.Single(static services => services.Get<ProjectObjects>().uiLoadingClouds).ToItself();
    }

    private void BindLogger(Bindings bind)
    {
        // Built in a factory, because this binding is made before BindSettings has applied the
        // tables and the experiment, and reading the config now would miss them. A debug build
        // logs everything, whatever levels the config sets.
        bind.Single(_ => new RemoteLoggerSettings(_gameConfig.logHost, _gameConfig.logSource, isDebug ? ELogLevel.Everything : _gameConfig.logLevels));
        bind.Single<DeviceFacts>();
        bind.Single<LogTarget>();
        bind.Single<RemoteLogger>();
    }
}
