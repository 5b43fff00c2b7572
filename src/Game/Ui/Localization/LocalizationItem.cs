using Keepshore.Engine.Canvases;

namespace Keepshore.Game.Ui.Localization;

/// <summary>A label and the key of its words.</summary>
public sealed record LocalizationItem(Label TextField, string Key);
