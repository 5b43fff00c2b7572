/*
 * Opens message windows on a canvas of their own, which stays inactive until the first one is
 * shown. UiNotificationOk creates a window, registers its texts, wires its buttons and fades it
 * in; Close takes it down and then calls the caller's handler. A new window does not close an
 * earlier one, so several can be open together.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Ui;

/// <summary>Shows windows in front of all others.</summary>
public interface IModalWindowController
{
    UiNotificationOk UiNotificationOk(string description, Action? handlerClose = null);
}

/// <inheritdoc cref="IModalWindowController"/>
public sealed class ModalWindowController : IModalWindowController
{
    private readonly SceneObject _canvas;
    private readonly UiNotificationOk.Factory _factory;
    private readonly ILocalizationSetter _localizationSetter;
    private readonly TweenSystem _tweens;
    private readonly SignalBus _signalBus;

    public ModalWindowController(
        Canvas canvas, UiNotificationOk.Factory factory, ILocalizationSetter localizationSetter, TweenSystem tweens, SignalBus signalBus)
    {
        _canvas = canvas.Object;
        _canvas.IsActive = false;
        (_factory, _localizationSetter, _tweens, _signalBus) = (factory, localizationSetter, tweens, signalBus);
    }

    public UiNotificationOk UiNotificationOk(string description, Action? handlerClose = null)
    {
        _canvas.IsActive = true;
        var window = _factory.Create(_canvas);
        // Registered as a project view, since unloading a level clears the other list; Close has
        // to remove it again.
        _localizationSetter.InitLocalizableProject(window);
        window.AddSignalClick(_signalBus);
        // Set after the registration, which at once writes the texts of labels that have a key.
        window.textDescription.Text = description;
        window.Back = window.buttonOk.Click;
        // Take(1) accepts only the first click on either button, so the window closes, and its
        // handler runs, at most once.
        window.buttonOk.Clicked.Merge(window.buttonCloseBg.Clicked).Take(1).Subscribe(_ => Close(window, handlerClose)).TiedTo(window);
        _tweens.FadeIn(window, window.Body, window.CanvasGroup);
        return window;
    }

    private void Close(UiNotificationOk window, Action? handlerClose)
    {
        _localizationSetter.Remove(window);
        window.Object.Destroy();
        // Other windows may still be open, so the canvas stays active while it has children.
        _canvas.IsActive = _canvas.Children.Count > 0;
        // Comes last so that a window opened by the handler can activate the canvas again without
        // this method switching it off afterwards.
        handlerClose?.Invoke();
    }
}

/// <summary>A message with a button.</summary>
public sealed class UiNotificationOk : UiViewCanvasGroup
{
    public required Label textDescription { get; init; }
    public required Button buttonOk { get; init; }
    public required Button buttonCloseBg { get; init; }

    public sealed class Factory(IServices services, Template<UiNotificationOk> template)
    {
        public UiNotificationOk Create(SceneObject parent) => services.Copy(template, parent);
    }
}
