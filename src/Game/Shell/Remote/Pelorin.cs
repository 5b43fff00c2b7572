using System.Text;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Storage;
using Keepshore.Game.Monetization.Adverts;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Keepshore.Game.Shell.Remote;

/// <summary>What the publisher does for the game: it counts what happens, speaks the player's language and may tune the game from afar.</summary>
public interface IPelorin
{
    /// <summary>Comes true a moment after the start; what is tracked before is lost.</summary>
    bool IsInitialized { get; }

    /// <summary>The publisher has a configuration for this game.</summary>
    bool HasGameConfig { get; }

    /// <summary>With the usual values where the publisher says nothing.</summary>
    PelorinGameConfig GameConfig { get; }

    /// <summary>The English name of the player's language, kept between runs.</summary>
    string Language { get; set; }

    /// <summary>The player has paid for a game without adverts; kept between runs.</summary>
    bool IsPremium { get; set; }

    /// <summary>The version of the publisher's own part.</summary>
    string BuildVersion { get; }

    /// <summary>Whether the player may take back his consent to adverts; none as long as nobody knows.</summary>
    bool? IsGdprApplicable { get; }

    void RevokeGdprConsent();

    /// <summary>An advert with a reward can be shown at this place now.</summary>
    bool IsRewardedAvailable(string place);

    /// <summary>Seconds until an advert with a reward can be shown again.</summary>
    int SecondsToRewarded { get; }

    /// <param name="close">Called once, with whether the reward is earned.</param>
    void ShowRewarded(string place, Action<bool> close);

    /// <summary>False when nothing could be shown.</summary>
    /// <param name="close">Called once.</param>
    bool ShowInterstitial(string place, Action close);

    /// <summary>Leads the player to where he can rate the game.</summary>
    void ShowRateAppPopup();

    bool HasLocalizedMessage(string key);

    /// <summary>The text in the player's language, in English if it has none there, or else the key.</summary>
    string GetLocalizedString(string key);

    void Track(PelorinCall call);
}

/// <summary>
/// Does the publisher's work on this computer alone: events go to a file, settings to the preferences,
/// and a configuration is read from the player's folder if somebody puts one there.
/// </summary>
public sealed class Pelorin : IPelorin
{
    public const string EventsFile = "events.jsonl";
    private const string ApplicationKey = "keepshore";
    private const string GameSection = "game_settings";
    private const string LanguageKey = "Pelorin.Language";
    private const string PremiumKey = "premium.enabled";
    private const int StepsToStart = Clock.StepsPerSecond / 2;

    private readonly Clock _clock;
    private readonly Preferences _preferences;
    private readonly PlatformFacts _facts;
    private readonly Words _words;
    private readonly Lazy<AdvertCards> _adverts;
    private readonly LineFile _events;
    private readonly long _ready;

    public Pelorin(Clock clock, Preferences preferences, Words words, IFileStore files, PlatformFacts facts, Lazy<AdvertCards> adverts, Log log)
    {
        (_clock, _preferences, _facts, _words, _adverts) = (clock, preferences, facts, words, adverts);
        _events = new LineFile(files, EventsFile);
        _ready = clock.Step + StepsToStart;
        var config = ReadConfig(files, FileNameFor(facts), log);
        HasGameConfig = config is not null;
        GameConfig = config ?? new PelorinGameConfig();
    }

    public bool IsInitialized => _clock.Step >= _ready;

    public bool HasGameConfig { get; }

    public PelorinGameConfig GameConfig { get; }

    public string Language
    {
        get => _preferences.GetString(LanguageKey, _facts.SystemLanguage);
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

    /// <summary>Nothing leaves this computer, so there is nothing to consent to.</summary>
    public bool? IsGdprApplicable => false;

    public void RevokeGdprConsent()
    {
    }

    public bool IsRewardedAvailable(string place) => IsInitialized && SecondsToRewarded == 0;

    public int SecondsToRewarded => _adverts.Value.SecondsToRewarded;

    public void ShowRewarded(string place, Action<bool> close) => _adverts.Value.ShowRewarded(close);

    public bool ShowInterstitial(string place, Action close)
    {
        _adverts.Value.ShowInterstitial();
        close();
        return true;
    }

    /// <summary>No store stands behind this computer's copy, so the wish is only counted.</summary>
    public void ShowRateAppPopup() => Track(new PelorinCall("showRateAppPopup"));

    public static string FileNameFor(PlatformFacts facts) => $"pelorin_{ApplicationKey}_{facts.ApplicationVersion}.json";

    public bool HasLocalizedMessage(string key) => _words.Find(Language, key) is not null;

    public string GetLocalizedString(string key) => _words.Find(Language, key) ?? key;

    public void Track(PelorinCall call)
    {
        if (IsInitialized)
            _events.Add(JsonConvert.SerializeObject(new { time = _clock.UtcNow, call = call.Operation, arguments = call.Arguments }));
    }

    private static PelorinGameConfig? ReadConfig(IFileStore files, string name, Log log)
    {
        try
        {
            if (!files.Exists(name))
                return null;
            using var reader = new JsonTextReader(new StringReader(Encoding.UTF8.GetString(files.Read(name)))) { DateParseHandling = DateParseHandling.None };
            return JObject.Load(reader)[GameSection]?.ToObject<PelorinGameConfig>();
        }
        catch (Exception e)
        {
            // Anybody may write this file: whatever stands in it must not stop the start.
            log.Error($"[{nameof(Pelorin)}] {name} could not be read: {e.Message}");
            return null;
        }
    }
}

/// <summary>Something that happened, as the publisher counts it: an operation with whole numbers and texts.</summary>
public sealed record PelorinCall(string Operation, params IReadOnlyList<object?> Arguments);
