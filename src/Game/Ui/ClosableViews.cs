using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Game.Ui;

/// <summary>Adds one behaviour to a presenter's view.</summary>
public interface IViewHandler<in TView>
{
    void Initialize(UiPresenter presenter, TView view);
}

/// <summary>A view with a close button.</summary>
public interface IClosableView
{
    Button? CloseBtn { get; }
}

/// <summary>Hides a view when its close button is clicked.</summary>
public interface IClosableViewHandler : IViewHandler<IClosableView>;

/// <inheritdoc cref="IClosableViewHandler"/>
public sealed class ClosableViewHandler : IClosableViewHandler
{
    public void Initialize(UiPresenter presenter, IClosableView view) => view.CloseBtn?.Clicked.Subscribe(_ => presenter.Hide());
}

/// <summary>A view that is closed by a press beside it.</summary>
public interface IClosableBackgroundView
{
    Button? CloseBackgroundBtn { get; }
}

/// <summary>Hides a view when the player presses beside it.</summary>
public interface IClosableBackgroundViewHandler : IViewHandler<IClosableBackgroundView>;

/// <inheritdoc cref="IClosableBackgroundViewHandler"/>
public sealed class ClosableBackgroundViewHandler : IClosableBackgroundViewHandler
{
    public void Initialize(UiPresenter presenter, IClosableBackgroundView view) => view.CloseBackgroundBtn?.Clicked.Subscribe(_ => presenter.Hide());
}
