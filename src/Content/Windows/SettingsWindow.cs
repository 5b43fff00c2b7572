/*
 * Builds the settings window and, inside it, the window for choosing a language. Make stacks three
 * switches and the language button as rows, puts four buttons and two small texts below them, and
 * hands the parts to UiSettingsView. The row helpers build on each other: MakeSwitch calls
 * MakeRow, and AddVolume later puts a slider into a finished switch row. MakeLanguages creates its
 * own frame, whose root becomes a child of the settings' root, so the two live and go together.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Windows;

/// <summary>The look of the settings, and of the list of languages that opens in front of them.</summary>
public static class SettingsWindow
{
    private const float RowHeight = 104;

    public static readonly Template<UiSettingsView> Template = new(nameof(UiSettingsView), Make);

    /// <summary>
    /// Static fields are set in the order of the text, so this one is still null while Template is
    /// being created. That works as long as Make runs later, when a window is wanted.
    /// </summary>
    private static readonly Template<UiSettingsItemLang> LanguageRow = new(nameof(UiSettingsItemLang), MakeLanguageRow);

    private static UiSettingsView Make()
    {
        var frame = new WindowFrame(960, 836, Texts.Title().Says("ui_settings_title"));
        // Four rows of 104 with three gaps of 18 take 470, counted from the top. The inset of 170
        // leaves the bottom to the lower buttons.
        var rows = frame.Content.Add(new SceneObject("Rows", Rect.Filling(0, 18, 0, 170),
            new Column { Spacing = 18, Align = new(.5f, 1), StretchesItems = true }));
        var sound = MakeSwitch(rows, SymbolBook.Sound, Texts.Dark().Says("ui_settings_sound"));
        var music = MakeSwitch(rows, SymbolBook.Music, Texts.Dark().Says("ui_settings_music"));
        var haptic = MakeSwitch(rows, SymbolBook.Haptics, Texts.Dark().Says("ui_settings_haptic"));
        // Has no text key, unlike the other labels here, because the view receives it as
        // textCurrentLanguage and fills in the chosen language.
        var language = Texts.Light();
        var select = Buttons.Wide("Language", Rect.At(1, .5f, 330, 76, new(-22, 2)), Looks.Blue, language);
        // The button reaches 22 + 330 = 352 in from the right edge, so the caption stops at 380.
        MakeRow(rows, SymbolBook.Speech, Texts.Dark().Says("ui_settings_language"), 380).Add(select.Object);

        // With four buttons, three gaps of 26 take 78 of the 880. The shares 1, 1.8, 1 and 1.3
        // divide the remaining 802, about 157 for a share of one and 283 for the restore button.
        var lower = frame.Content.Add(new SceneObject("Lower", Rect.At(.5f, 0, 880, 100, new(0, 74)), new Row { Spacing = 26 }));
        var support = MakeLowerButton(lower, Looks.Green, "ui_settings_support");
        var restore = MakeLowerButton(lower, Looks.Blue, "ui_settings_restore", share: 1.8f);
        // Sits on the corner of the restore button and is inactive from the start, so the tick
        // stays out of sight until restoredRoot is activated.
        var restored = restore.Object.Add(new SceneObject("Restored", Rect.At(1, 1, 60, 60, new(14, 20)), Icons.Of(SymbolBook.Tick),
            new DeactivateAfterEnable()) { IsActive = false });
        var quit = MakeLowerButton(lower, Looks.Blue, "ui_settings_quit");
        var consent = MakeLowerButton(lower, Looks.Red, "ui_settings_consent", share: 1.3f);
        // Its words are the longest beside three other buttons.
        consent.Object.Find<Label>()!.Wraps = true;
        var (version, config) = (Texts.Soft(26).ToTheLeft(), Texts.Soft(26).ToTheRight());
        frame.Content.Add(new SceneObject("Version", Rect.At(0, 0, 430, 36, new(8, -4)), version));
        frame.Content.Add(new SceneObject("Config", Rect.At(1, 0, 430, 36, new(-8, -4)), config));
        // Added after the whole content of the settings, which places it in front of them.
        // UiSettingsView gets it as uiLangSelectView and can open it from there.
        var languages = MakeLanguages();
        frame.Root.Add(languages.Object);
        return frame.Root.Add(new UiSettingsView
        {
            Body = frame.Body,
            buttonClose = frame.Close,
            buttonCloseBack = frame.Background,
            buttonSupport = support,
            buttonQuit = quit,
            hapticSettingItem = haptic,
            musicSettingItem = music,
            soundSettingItem = sound,
            sliderMusic = AddVolume(music),
            sliderSound = AddVolume(sound),
            textVersion = version,
            textConfigVersion = config,
            colorOn = Looks.SwitchOn,
            colorOff = Looks.SwitchOff,
            buttonRestorePurchases = restore,
            restoredRoot = restored,
            buttonWithdrawConsent = consent,
            buttonSelectLanguage = select,
            textCurrentLanguage = language,
            uiLangSelectView = languages,
        });
    }

    private static UiSettingsItemView MakeSwitch(SceneObject rows, Symbol symbol, Label caption)
    {
        // The switch covers 34 to 190 from the right edge of the row. The caption ends at 220 and
        // so keeps 30 clear of it.
        var (button, track, slider) = Switches.Make(Rect.At(1, .5f, 156, 72, new(-34, 2)));
        var row = MakeRow(rows, symbol, caption, 220);
        row.Add(button.Object);
        return row.Add(new UiSettingsItemView { button = button, image = track, slider = slider });
    }

    /// <summary>Adds a slider for the volume in front of a switch.</summary>
    private static Slider AddVolume(UiSettingsItemView item)
    {
        // Covers 230 to 470 from the right edge, which leaves 40 between the slider and the
        // switch. Only the rows for music and sound get one; haptics can just be on or off.
        var slider = Bars.WithKnob("Volume", Rect.At(1, .5f, 240, 36, new(-230, 2)));
        item.Object.Add(slider.Object);
        return slider;
    }

    /// <summary>
    /// The value of right is the room that the caption leaves for the control at the end of the
    /// row. Callers add that control themselves, so they must pass more than its width plus its
    /// offset.
    /// </summary>
    private static SceneObject MakeRow(SceneObject rows, Symbol symbol, Label caption, float right)
    {
        var row = rows.Add(new SceneObject("Row", Rect.Sized(0, RowHeight), new Image(Looks.Card)));
        row.Add(new SceneObject("Symbol", Rect.At(0, .5f, 76, 76, new(24, 2)), Icons.Of(symbol)));
        row.Add(new SceneObject("Caption", Rect.Filling(122, 10, right, 10), caption.ToTheLeft()));
        return row;
    }

    private static Button MakeLowerButton(SceneObject row, ButtonLook look, string key, float share = 1)
    {
        // The key serves both as the name of the object and as the text. The width is zero because
        // the row gives it out by share.
        var button = Buttons.Wide(key, new Rect { SizeDelta = new(0, 92), Share = share }, look, Texts.Light().Says(key));
        row.Add(button.Object);
        return button;
    }

    private static UiLangSelectView MakeLanguages()
    {
        // Reuses the text key of the language row as its title.
        var frame = new WindowFrame(680, 800, Texts.Title().Says("ui_settings_language"));
        var rows = Lists.Rows();
        frame.Content.Add(Lists.Make(Rect.Filling(0, 0, 0, 130), rows).Object);
        var lower = frame.Content.Add(new SceneObject("Lower", Rect.At(.5f, 0, 590, 100), new Row { Spacing = 26 }));
        var ok = MakeLowerButton(lower, Looks.Green, "general_ok");
        var cancel = MakeLowerButton(lower, Looks.Red, "general_cancel");
        return frame.Root.Add(new UiLangSelectView
        {
            buttonOk = ok,
            buttonCancel = cancel,
            buttonClose = frame.Close,
            collectionUiSettingsItemLang = frame.Root.Add(new CollectionUiSettingsItemLang(rows.Object, LanguageRow)),
        });
    }

    private static UiSettingsItemLang MakeLanguageRow()
    {
        var caption = Texts.Dark();
        // The button belongs to the row itself, so the whole card can be pressed and not just the
        // caption.
        var select = new Button();
        var row = new SceneObject("", Rect.Sized(0, 92), select, new Image(Looks.Card));
        // Covers the whole row, so it must let presses through to the button beneath. It comes
        // before the caption, which is therefore drawn on top of it.
        var selected = row.Add(new SceneObject("Selected", Rect.Filling(), new Image(Looks.ChosenCard) { StopsPresses = false }));
        selected.Add(new SceneObject("Tick", Rect.At(1, .5f, 64, 64, new(-20, 2)), Icons.Of(SymbolBook.Tick)));
        // The insets of 90 keep the text clear of the tick, which reaches 20 + 64 = 84 in from the
        // right. The same inset on the left keeps the text centred.
        row.Add(new SceneObject("Caption", Rect.Filling(90, 8, 90, 8), caption));
        return row.Add(new UiSettingsItemLang { textLang = caption, rootSelected = selected, buttonSelect = select });
    }
}
