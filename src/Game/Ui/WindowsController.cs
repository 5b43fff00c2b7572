namespace Keepshore.Game.Ui;

/// <summary>Hides all windows and panels, and shows them again.</summary>
public interface IWindowsController
{
    /// <param name="excludeUiPresenter">A presenter that stays as it is.</param>
    void HideAll(IUiPresenter? excludeUiPresenter = null);

    void RestoreHidden();
}

/// <inheritdoc cref="IWindowsController"/>
public sealed class WindowsController(IReadOnlyList<IUiPresenter> uiControllers, SignalBus signalBus, Lifetime lifetime) : IWindowsController, IInitializable
{
    /// <summary>Hidden presenters, in the order in which they are shown again.</summary>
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
            // A window that is already closing must not come back.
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

/// <summary>Hides everything until it is restored, except for one presenter if given.</summary>
public readonly record struct SignalHideAllUi(IUiPresenter? UiPresenter = null);

public readonly record struct SignalRestoreHiddenUi;

/// <summary>A window begins to open.</summary>
public readonly record struct SignalWindowOpen(UiViewCanvasGroup UiViewCanvasGroup);

/// <summary>A window or panel was shown.</summary>
public readonly record struct SignalShowView(UiView View);

/// <summary>A window or panel was hidden.</summary>
public readonly record struct SignalHideView(UiView View);
