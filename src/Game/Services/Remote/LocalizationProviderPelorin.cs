/*
 * Looks up texts in the library and keeps the font, the number format and the subscribers in step
 * with its language. Initialize first prepares font and numbers for the language already set, then
 * passes a language through ChangeLanguage, at once or when the remote configuration reports that
 * it is ready. ChangeLanguage is the only place that sets the language. Get formats with the
 * culture that WriteNumbersInLanguage leaves in CurrentUICulture.
 */
using System.Globalization;
using System.Text;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Services.Remote;

/// <summary>Takes texts and language from the publisher's library, which also saves the language.</summary>
public sealed class LocalizationProviderPelorin(
    GameConfig gameConfig, IRemoteConfigController remoteConfigController, IPelorin pelorin, Preferences preferences, PlatformFacts facts,
    CanvasSystem canvases, Lifetime lifetime, Log log)
    : ILocalizationProvider, IInitializable
{
    /// <summary>Set at the first start. The stored value is never read.</summary>
    private const string LanguageKey = "Language";
    private const string DefaultLanguage = "English";

    private readonly Subject<string> _onChangeLanguage = new();

    public Observable<string> OnChangeLanguage => _onChangeLanguage;
    public IReadOnlyList<string> GetAvailableLanguages => gameConfig.GetAvailableLanguages();

    public void Initialize()
    {
        // Done before the configuration is known, so that texts shown until then already have a
        // fitting font and number format. Subscribers aren't notified here.
        TryOverrideFont(GetCurrentLanguage());
        WriteNumbersInLanguage();
        if (remoteConfigController.IsInitialized)
        {
            ChangeLanguage(GetLanguage());
            return;
        }
        remoteConfigController.OnInitialized.Subscribe(_ =>
        {
            log.Info($"[{nameof(LocalizationProviderPelorin)}] RemoteConfigInitialized");
            ChangeLanguage(GetCurrentLanguage());
        }).TiedTo(lifetime);
    }

    /// <summary>
    /// Without arguments the text is returned as it is, so braces in it need no escaping. A
    /// placeholder without an argument, such as {1} when only one is passed, gives an error text
    /// instead of an exception.
    /// </summary>
    public string Get(string key, params object[] args)
    {
        string text = pelorin.GetLocalizedString(key);
        if (args.Length == 0)
            return text;
        try
        {
            // Replaces only the line breaks of the text itself: a backslash before an n in an argument stays, as in a path.
            return string.Format(CultureInfo.CurrentUICulture, text.Replace("\\n", "\n"), args);
        }
        catch (FormatException e)
        {
            return $"ERROR: {e.Message}";
        }
    }

    public bool HasKey(string key) => pelorin.HasLocalizedMessage(key);

    public string GetCurrentLanguage() => pelorin.Language;

    /// <summary>
    /// An empty or unlisted language is only logged: language, font and numbers stay as they were,
    /// and nobody is notified.
    /// </summary>
    public void ChangeLanguage(string language)
    {
        if (string.IsNullOrEmpty(language))
        {
            log.Warning($"{nameof(LocalizationProviderPelorin)} {nameof(ChangeLanguage)} error parse language IsNullOrEmpty");
            return;
        }
        if (!GetAvailableLanguages.Contains(language))
        {
            log.Error($"{nameof(LocalizationProviderPelorin)} {nameof(ChangeLanguage)} error parse language : {language}");
            return;
        }
        // The language is set first, because WriteNumbersInLanguage reads its example through the
        // library. Subscribers come last, so that texts they rebuild get the new font and number
        // format.
        pelorin.Language = language;
        TryOverrideFont(language);
        WriteNumbersInLanguage();
        _onChangeLanguage.OnNext(language);
    }

    /// <summary>
    /// Leaves out parts that are zero or too fine: minutes only below a day, seconds only below an
    /// hour. So 1 day, 2 hours and 5 minutes shows days and hours, and 2 hours, 5 minutes and 9
    /// seconds shows hours and minutes. Zero gives an empty text.
    /// </summary>
    public string GetTime(TimeSpan time)
    {
        var text = new StringBuilder();
        if (time.Days > 0)
            text.Append(time.Days).Append(Get("day"));
        if (time.Hours > 0)
            text.Append(' ').Append(time.Hours).Append(Get("hour"));
        if (time is { Minutes: > 0, Days: 0 })
            text.Append(' ').Append(time.Minutes).Append(Get("min"));
        if (time is { Seconds: > 0, Days: 0, Hours: 0 })
            text.Append(' ').Append(time.Seconds).Append(Get("seconds"));
        return text.ToString();
    }

    /// <summary>
    /// Switches to the first language from any later one in the list, otherwise to the second. The
    /// list needs at least two entries.
    /// </summary>
    public void ChangeLocalization()
    {
        var languages = GetAvailableLanguages;
        ChangeLanguage(languages[languages.Skip(1).Contains(GetCurrentLanguage()) ? 0 : 1]);
    }

    /// <summary>Names the font from which the language takes the letters that the game's own font lacks.</summary>
    private void TryOverrideFont(string language)
    {
        if (gameConfig.HasOverrideFontAsset(language, out string font))
            log.Info($"[LocalizationSetter] TryOverrideFont language = {language}; hasOverrideFontAsset = True; fontAssetName = {font}");
        canvases.Ruler.Prefer(font);
    }

    /// <summary>Has the player's numbers written as in the example of the language: 1250 is 1.2K or 1,2K. Logs and files keep the invariant culture.</summary>
    private void WriteNumbersInLanguage()
    {
        // The invariant culture is read-only, so a copy is changed. An example of 1.234,5 makes
        // the point the group separator and the comma the decimal one; an example of another shape
        // leaves the invariant signs.
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        if (Get("number_example") is ['1', var group, '2', '3', '4', var point, '5'])
            (culture.NumberFormat.NumberGroupSeparator, culture.NumberFormat.NumberDecimalSeparator) = ($"{group}", $"{point}");
        else
            log.Warning($"number_example of {GetCurrentLanguage()} must be 1,234.5, with other signs only in place of the comma and the point");
        CultureInfo.CurrentUICulture = culture;
    }

    /// <summary>
    /// The presence of the key marks that a first start has taken place. Only then does the
    /// system's language count; later it is the library's language, if it is still available.
    /// </summary>
    private string GetLanguage()
    {
        if (!preferences.Has(LanguageKey))
        {
            string start = GetAvailableLanguages.Contains(facts.SystemLanguage) ? facts.SystemLanguage : DefaultLanguage;
            preferences.Set(LanguageKey, start);
            preferences.BeginSave();
            return start;
        }
        return GetAvailableLanguages.Contains(GetCurrentLanguage()) ? GetCurrentLanguage() : DefaultLanguage;
    }
}
