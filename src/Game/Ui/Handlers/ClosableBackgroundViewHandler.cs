/*
 * Subscribes to the view's background button so that each click hides the presenter; a null button
 * is skipped.
 */
using R3;

namespace Keepshore.Game.Ui.Handlers;

/// <inheritdoc cref="IClosableBackgroundViewHandler"/>
public sealed class ClosableBackgroundViewHandler : IClosableBackgroundViewHandler
{
    public void Initialize(UiPresenter presenter, IClosableBackgroundView view) => view.CloseBackgroundBtn?.Clicked.Subscribe(_ => presenter.Hide());
}
