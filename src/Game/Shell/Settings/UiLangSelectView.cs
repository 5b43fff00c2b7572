using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Shell.Settings;

/// <summary>The list of languages over the settings.</summary>
public sealed class UiLangSelectView : UiView
{
    public required Button buttonOk { get; init; }
    public required Button buttonCancel { get; init; }
    public required Button buttonClose { get; init; }
    public required CollectionUiSettingsItemLang collectionUiSettingsItemLang { get; init; }
}

/// <summary>A language to choose.</summary>
public sealed class UiSettingsItemLang : UiView
{
    public required Label textLang { get; init; }
    public required SceneObject rootSelected { get; init; }
    public required Button buttonSelect { get; init; }

    /// <summary>English name of the language in this row.</summary>
    public string SystemLanguage { get; set; } = "";
}

/// <summary>The languages that the player can choose.</summary>
public sealed class CollectionUiSettingsItemLang(SceneObject collectionRoot, Template<UiSettingsItemLang> collectionPrefab)
    : UiCollection<UiSettingsItemLang>(collectionRoot, collectionPrefab);
