using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Shell.Signals;
using R3;

namespace Keepshore.Game.Ui;

/// <inheritdoc cref="IWindowsController"/>
public sealed class WindowsController(IReadOnlyList<IUiPresenter> uiControllers, SignalBus signalBus, Lifetime lifetime) : IWindowsController, IInitializable
{
    private readonly List<IUiPresenter> _heap = [];

    public void Initialize()
    {
        signalBus.GetStream<SignalHideAllUi>().Subscribe(signal => HideAll(signal.UiPresenter)).TiedTo(lifetime);
        signalBus.GetStream<SignalRestoreHiddenUi>().Subscribe(_ => RestoreHidden()).TiedTo(lifetime);
    }

    public void HideAll(IUiPresenter? excludeUiPresenter = null)
    {
        foreach (var presenter in uiControllers)
        {
            if (presenter == excludeUiPresenter || !presenter.IsShow())
                continue;
            // One that is closing only gets there sooner.
            if (presenter.GetUiView is not UiViewCanvasGroup { IsClosing: true })
                _heap.Add(presenter);
            presenter.Hide();
        }
    }

    public void RestoreHidden()
    {
        foreach (var presenter in _heap)
            presenter.Show();
        _heap.Clear();
    }
}
