using Keepshore.Engine.Canvases;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Ui;

/// <summary>Binds windows: a copy of the view's template below its canvas, and the presenter that runs it.</summary>
public static class ViewBindings
{
    public static void BindViewPresenter<TView, TPresenter>(this Bindings bind, Template<TView> view, Canvas parent)
        where TView : UiView where TPresenter : class, IUiPresenter
    {
        bind.BindView(view, parent);
        bind.BindPresenter<TPresenter>();
    }

    public static Binding BindView<TView>(this Bindings bind, Template<TView> view, Canvas parent) where TView : UiView
        => bind.Copy<TView>(view, parent.Object);

    public static Binding BindPresenter<TPresenter>(this Bindings bind) where TPresenter : class, IUiPresenter
        => bind.Single<TPresenter>().Eager();
}
