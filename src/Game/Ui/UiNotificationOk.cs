/*
 * A message window that fades and closes through UiViewCanvasGroup, with a nested factory that
 * makes it from a template. Its buttons do nothing until a handler is subscribed, for example
 * through StartHidden.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Ui;

/// <summary>One sentence and a button.</summary>
public sealed class UiNotificationOk : UiViewCanvasGroup
{
    public required Label textDescription;
    public required Button buttonOk;
    public required Button buttonCloseBg;

    public sealed class Factory(IServices services, Template<UiNotificationOk> template) : TemplateFactory<UiNotificationOk>(services, template);
}
