/*
 * Holds the widgets of a language picker: confirm, cancel and close buttons, and a collection that
 * makes one row per language from a template. These types carry references and a value but react
 * to nothing themselves, so clicks have to be subscribed to by the code that holds the view.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Ui.Settings;

/// <summary>The list of languages over the settings.</summary>
public sealed class UiLangSelectView : UiView
{
    public required Button buttonOk;
    public required Button buttonCancel;
    public required Button buttonClose;
    public required CollectionUiSettingsItemLang collectionUiSettingsItemLang;
}

/// <summary>A language to choose.</summary>
public sealed class UiSettingsItemLang : UiView
{
    public required Label textLang;
    public required SceneObject rootSelected;
    public required Button buttonSelect;

    /// <summary>
    /// Plain data: setting it changes neither textLang nor rootSelected, which must be updated
    /// separately.
    /// </summary>
    public string SystemLanguage { get; set; } = "";
}

/// <summary>The languages that the player can choose.</summary>
public sealed class CollectionUiSettingsItemLang(SceneObject collectionRoot, Template<UiSettingsItemLang> collectionPrefab)
    : UiCollection<UiSettingsItemLang>(collectionRoot, collectionPrefab);
