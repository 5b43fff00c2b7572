using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Game.Ui;

/// <summary>Clears the screen of all windows and brings them back.</summary>
public interface IWindowsController
{
    /// <param name="excludeUiPresenter">Stays as it is.</param>
    void HideAll(IUiPresenter? excludeUiPresenter = null);

    void RestoreHidden();
}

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

/// <summary>Everything shown hides until it is restored, but for this one if there is any.</summary>
public readonly record struct SignalHideAllUi(IUiPresenter? UiPresenter = null);

public readonly record struct SignalRestoreHiddenUi;

/// <summary>A window starts to show itself.</summary>
public readonly record struct SignalWindowOpen(UiViewCanvasGroup UiViewCanvasGroup);

public readonly record struct SignalShowView(UiView View);

public readonly record struct SignalHideView(UiView View);
