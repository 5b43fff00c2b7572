/*
 * Carries the widgets of one row in a language list, together with the language it stands for;
 * filling the label, marking the selection and handling the click are left to its user.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Ui.Settings;

/// <summary>A language to choose.</summary>
public sealed class UiSettingsItemLang : UiView
{
    public required Label textLang;
    public required SceneObject rootSelected;
    public required Button buttonSelect;

    public string SystemLanguage { get; set; } = "";
}
