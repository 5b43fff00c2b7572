namespace Keepshore.Game.Ui.Handlers;

/// <summary>Lets a press beside it hide a view.</summary>
public interface IClosableBackgroundViewHandler : IViewHandler<IClosableBackgroundView>;
