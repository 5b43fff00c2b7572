namespace Keepshore.Game.Ui.Localization;

/// <summary>The game's texts in the player's language.</summary>
public interface ILocalizationProvider
{
    /// <summary>Emits the English name of the new language.</summary>
    Observable<string> OnChangeLanguage { get; }

    IReadOnlyList<string> GetAvailableLanguages { get; }

    /// <summary>Returns the text of a key. With arguments the text is a format: {0} is replaced by the first one, and \n breaks the line.</summary>
    string Get(string key, params object[] args);

    bool HasKey(string key);

    string GetCurrentLanguage();

    void ChangeLanguage(string language);

    /// <summary>Formats a duration by at most two units, such as "1d 2h". A text without days begins with a space, such as " 2h 5m".</summary>
    string GetTime(TimeSpan time);

    /// <summary>Switches from the first language to the second, and from any other to the first.</summary>
    void ChangeLocalization();
}
