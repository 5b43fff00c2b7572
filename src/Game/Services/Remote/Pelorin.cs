using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Keepshore.Game.Services.Remote;

/// <summary>The publisher's services for the game: analytics, adverts, texts, and remote configuration.</summary>
public interface IPelorin
{
    /// <summary>Becomes true shortly after the start. Events that are tracked before are lost.</summary>
    bool IsInitialized { get; }

    /// <summary>Whether the publisher has a configuration for this game.</summary>
    bool HasGameConfig { get; }

    /// <summary>The publisher's configuration, with default values for what is missing.</summary>
    PelorinGameConfig GameConfig { get; }

    /// <summary>English name of the player's language, kept between runs.</summary>
    string Language { get; set; }

    /// <summary>Whether the player has paid for a game without adverts. Kept between runs.</summary>
    bool IsPremium { get; set; }

    /// <summary>Version of the publisher's library.</summary>
    string BuildVersion { get; }

    /// <summary>Whether the player can revoke a consent to adverts; null while this is unknown.</summary>
    bool? IsGdprApplicable { get; }

    void RevokeGdprConsent();

    /// <summary>Returns whether a rewarded advert can be shown at this place now.</summary>
    bool IsRewardedAvailable(string place);

    /// <summary>Time until the next rewarded advert, in seconds; 0 if it isn't known.</summary>
    int SecondsToRewarded { get; }

    /// <param name="close">Called once, with whether the reward was earned.</param>
    void ShowRewarded(string place, Action<bool> close);

    /// <summary>False when no advert could be shown.</summary>
    /// <param name="close">Called once after the advert.</param>
    bool ShowInterstitial(string place, Action close);

    /// <summary>Asks the player to rate the game.</summary>
    /// <returns>False when the publisher has no question of its own.</returns>
    bool ShowRateAppPopup();

    /// <summary>Lets the publisher decide whether to ask the player to rate the game.</summary>
    void ShowCustomRateAppPopup(int kind);

    /// <summary>Opens the publisher's page for players who need help.</summary>
    /// <param name="extra">Facts for the support.</param>
    void OpenSupportPage(string extra);

    bool HasLocalizedMessage(string key);

    /// <summary>Returns the text in the player's language; otherwise in English, or the key if there is none.</summary>
    string GetLocalizedString(string key);

    void Track(PelorinCall call);
}

/// <summary>
/// A local stand-in for the publisher: events go to a file and settings to the preferences, and a configuration comes only from a designer who
/// tries one out.
/// </summary>
public sealed class Pelorin : IPelorin
{
    public const string EventsFile = "events.jsonl";
    private const string ApplicationKey = "keepshore";
    private const string GameSection = "game_settings";
    private const string LanguageKey = "Pelorin.Language";
    private const string PremiumKey = "premium.enabled";
    private const string RevokedKey = "gdpr.revoked";

    /// <summary>Number of earlier runs of a tester whose events are kept.</summary>
    private const int TestedRuns = 50;
    private const int StepsUntilReady = Clock.StepsPerSecond / 2;

    private readonly Clock _clock;
    private readonly Preferences _preferences;
    private readonly string _startLanguage;
    private readonly Words _words;
    private readonly GameConfig _config;
    private readonly Lazy<AdvertCards> _adverts;
    private readonly LineFile _events;
    private readonly long _readyStep;

    public Pelorin(
        Clock clock, Preferences preferences, Words words, IFileStore files, PlatformFacts facts, GameConfig config, Lazy<AdvertCards> adverts, Log log)
    {
        _clock = clock;
        _preferences = preferences;
        _startLanguage = config.GetAvailableLanguages().Contains(facts.SystemLanguage) ? facts.SystemLanguage : Words.SourceLanguage;
        _words = words;
        _config = config;
        _adverts = adverts;
        _events = new LineFile(files, EventsFile, config.BuildType == EBuildType.Debug ? TestedRuns : 1);
        _readyStep = clock.Step + StepsUntilReady;
        var remote = ReadConfig(facts.Experiment.Remote, log);
        HasGameConfig = remote is not null;
        GameConfig = remote ?? new PelorinGameConfig();
    }

    /// <summary>Returns the language that the player has chosen in the game of a folder; null if there is none.</summary>
    public static string? LanguageIn(IFileStore files) => Preferences.Peek(files, LanguageKey);

    public bool IsInitialized => _clock.Step >= _readyStep;
    public bool HasGameConfig { get; }
    public PelorinGameConfig GameConfig { get; }

    public string Language
    {
        get => _preferences.GetString(LanguageKey, _startLanguage);
        set
        {
            _preferences.Set(LanguageKey, value);
            _preferences.BeginSave();
        }
    }

    public bool IsPremium
    {
        get => _preferences.GetInt(PremiumKey) == 1;
        set
        {
            _preferences.Set(PremiumKey, value ? 1 : 0);
            _preferences.BeginSave();
        }
    }

    public string BuildVersion => "1.0";

    /// <summary>These adverts send no data, so no consent is needed unless a setting says so for a trial.</summary>
    public bool? IsGdprApplicable => _config.isGdprApplicable && _preferences.GetInt(RevokedKey) != 1;

    public void RevokeGdprConsent()
    {
        _preferences.Set(RevokedKey, 1);
        _preferences.BeginSave();
        Track(new PelorinCall("revokeGdprConsent"));
    }

    public int SecondsToRewarded => _adverts.Value.SecondsToRewarded;

    public bool IsRewardedAvailable(string place) => IsInitialized && SecondsToRewarded == 0;

    public void ShowRewarded(string place, Action<bool> close) => _adverts.Value.ShowRewarded(close);

    /// <summary>The advert is a small card that doesn't interrupt the game. So this calls back at once and returns true, even if no card appears.</summary>
    public bool ShowInterstitial(string place, Action close)
    {
        _adverts.Value.ShowInterstitial(place);
        close();
        return true;
    }

    /// <summary>There is no store page, so the request is only tracked.</summary>
    public bool ShowRateAppPopup()
    {
        Track(new PelorinCall("showRateAppPopup"));
        return false;
    }

    public void ShowCustomRateAppPopup(int kind) => Track(new PelorinCall("showCustomRateAppPopup", kind));

    /// <summary>There is no such page, so the request is only tracked.</summary>
    public void OpenSupportPage(string extra) => Track(new PelorinCall("openSupportPage", extra));

    public static string FileNameFor(string version) => $"pelorin_{ApplicationKey}_{version}.json";

    public bool HasLocalizedMessage(string key) => _words.Find(Language, key) is not null;

    public string GetLocalizedString(string key) => _words.Find(Language, key) ?? key;

    public void Track(PelorinCall call)
    {
        if (IsInitialized)
            _events.Add(JsonConvert.SerializeObject(new { time = _clock.UtcNow, call = call.Operation, arguments = call.Arguments }));
    }

    private static PelorinGameConfig? ReadConfig(string? text, Log log)
    {
        if (text is null)
            return null;
        try
        {
            using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
            return JObject.Load(reader)[GameSection]?.ToObject<PelorinGameConfig>();
        }
        catch (Exception e)
        {
            log.Error($"[{nameof(Pelorin)}] The remote file could not be read: {e.Message}");
            return null;
        }
    }
}

/// <summary>An event in the publisher's form: an operation with integers and texts as arguments.</summary>
public sealed record PelorinCall(string Operation, params IReadOnlyList<object?> Arguments);
