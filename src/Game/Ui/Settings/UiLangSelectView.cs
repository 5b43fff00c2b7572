using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Game.Ui.Settings;

/// <summary>The list of languages over the settings.</summary>
public sealed class UiLangSelectView : UiView
{
    public required Button buttonOk;
    public required Button buttonCancel;
    public required Button buttonClose;
    public required CollectionUiSettingsItemLang collectionUiSettingsItemLang;
}
