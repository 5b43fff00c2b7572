namespace Keepshore.Game.Ui.Handlers;

/// <summary>Lets its close button hide a view.</summary>
public interface IClosableViewHandler : IViewHandler<IClosableView>;
