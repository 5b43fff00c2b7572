namespace Keepshore.Game.Ui.Handlers;

/// <summary>Adds one behaviour to a presenter's view.</summary>
public interface IViewHandler<in TView>
{
    void Initialize(UiPresenter presenter, TView view);
}
