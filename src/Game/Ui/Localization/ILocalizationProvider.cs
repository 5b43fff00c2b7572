using R3;

namespace Keepshore.Game.Ui.Localization;

/// <summary>The game's texts in the player's language.</summary>
public interface ILocalizationProvider
{
    /// <summary>Fires with the English name of the new language.</summary>
    Observable<string> OnChangeLanguage { get; }

    IReadOnlyList<string> GetAvailableLanguages { get; }

    /// <summary>Returns the text of a key. With arguments the text is a format: {0} is replaced by the first one, and \n breaks the line.</summary>
    string Get(string key, params object[] args);

    bool HasKey(string key);

    string GetCurrentLanguage();

    void ChangeLanguage(string language);

    /// <summary>Formats a duration by its two largest units, such as "2h 5m".</summary>
    string GetTime(TimeSpan time);

    /// <summary>Switches between the first two languages.</summary>
    void ChangeLocalization();
}
