using R3;

namespace Keepshore.Game.Ui.Localization;

/// <summary>The game's words in the player's language.</summary>
public interface ILocalizationProvider
{
    /// <summary>Tells the English name of the new language.</summary>
    Observable<string> OnChangeLanguage { get; }

    IReadOnlyList<string> GetAvailableLanguages { get; }

    /// <summary>With arguments the text is a format: {0} stands for the first one, and \n breaks the line.</summary>
    string Get(string key, params object[] args);

    bool HasKey(string key);

    string GetCurrentLanguage();

    void ChangeLanguage(string language);

    /// <summary>The two largest parts of a time, such as "2h 5m".</summary>
    string GetTime(TimeSpan time);

    /// <summary>Goes back and forth between the first two languages.</summary>
    void ChangeLocalization();
}
