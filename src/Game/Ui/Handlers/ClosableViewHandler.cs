/*
 * Subscribes to the view's close button so that each click hides the presenter; a null button is
 * skipped.
 */
using R3;

namespace Keepshore.Game.Ui.Handlers;

/// <inheritdoc cref="IClosableViewHandler"/>
public sealed class ClosableViewHandler : IClosableViewHandler
{
    public void Initialize(UiPresenter presenter, IClosableView view) => view.CloseBtn?.Clicked.Subscribe(_ => presenter.Hide());
}
