using System.Text;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Storage;
using Keepshore.Game.Monetization.Adverts;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Keepshore.Game.Shell.Remote;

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
            _preferences.Save();
        }
    }

    public bool IsPremium
    {
        get => _preferences.GetInt(PremiumKey) == 1;
        set
        {
            _preferences.Set(PremiumKey, value ? 1 : 0);
            _preferences.Save();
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
