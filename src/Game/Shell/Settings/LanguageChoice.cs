/*
 * Runs the list of languages: Open builds one row for each available language and marks the
 * current one, a click on a row only moves the mark, and Apply passes the choice to the
 * localization. Initialize must come first, because the other methods use the view that it stores.
 */
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Shell.Settings;

/// <summary>Lets the player choose a language from a list over the settings. The language changes only when he confirms his choice.</summary>
public sealed class LanguageChoice(GameConfig config, ILocalizationProvider localization)
{
    private UiLangSelectView _view = null!;
    private string _selectedLanguage = "";

    public bool IsOpen => _view.IsShow();
    public string CurrentTitle => config.GetLanguageTitle(localization.GetCurrentLanguage());

    public void Initialize(UiLangSelectView view)
    {
        _view = view;
        view.buttonOk.Clicked.Subscribe(_ => Apply()).TiedTo(view);
        view.buttonCancel.Clicked.Subscribe(_ => Close()).TiedTo(view);
        view.buttonClose.Clicked.Subscribe(_ => Close()).TiedTo(view);
    }

    public void Open()
    {
        var rows = _view.collectionUiSettingsItemLang;
        _view.Show(true);
        rows.Clear();
        foreach (string language in localization.GetAvailableLanguages)
        {
            var row = rows.AddItem();
            row.SystemLanguage = language;
            row.textLang.Text = config.GetLanguageTitle(language);
            // Tied to the disposables of the rows, not to the view, since Open makes new rows each
            // time.
            row.buttonSelect.Clicked.Subscribe(_ => Pick(language)).TiedTo(rows.ItemsCompositeDisposable);
        }
        // Undoes a choice left unconfirmed at an earlier opening, so that OK without a click keeps
        // the current language.
        Pick(localization.GetCurrentLanguage());
    }

    public void Close() => _view.Hide();

    private void Pick(string language)
    {
        // An empty name leaves both the earlier choice and the marks as they are.
        if (language.Length == 0)
            return;
        _selectedLanguage = language;
        foreach (var row in _view.collectionUiSettingsItemLang.GetItems())
            row.rootSelected.IsActive = row.SystemLanguage == language;
    }

    private void Apply()
    {
        Close();
        // Confirming the language already in use only closes the list.
        if (_selectedLanguage != localization.GetCurrentLanguage())
            localization.ChangeLanguage(_selectedLanguage);
    }
}
