using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Game.Ui;

/// <inheritdoc cref="IModalWindowController"/>
public sealed class ModalWindowController : IModalWindowController
{
    private readonly SceneObject _canvas;
    private readonly UiNotificationOk.Factory _factory;

    public ModalWindowController(Canvas canvas, UiNotificationOk.Factory factory)
    {
        _canvas = canvas.Object;
        _canvas.IsActive = false;
        _factory = factory;
    }

    public UiNotificationOk UiNotificationOk(string description, Action? handlerClose = null)
    {
        _canvas.IsActive = true;
        var window = _factory.Create(_canvas);
        window.textDescription.Text = description;
        window.buttonOk.Clicked.Merge(window.buttonCloseBg.Clicked).Take(1).Subscribe(_ => Close(window, handlerClose)).TiedTo(window);
        return window;
    }

    private void Close(UiNotificationOk window, Action? handlerClose)
    {
        window.Object.Destroy();
        _canvas.IsActive = _canvas.Children.Count > 0;
        handlerClose?.Invoke();
    }
}
