using Keepshore.Engine.Assets;

namespace Keepshore.Game.Ui;

/// <summary>Binds windows and panels: a copy of the view's template below its canvas, and the presenter that controls it.</summary>
public static class ViewBindings
{
    /// <summary>The asset folder of the views' templates, each named after its class.</summary>
    public const string Folder = "Templates/Views";

    public static void BindViewPresenter<TView, TPresenter>(this Bindings bind, AssetStore assets, Canvas parent)
        where TView : UiView where TPresenter : class, IUiPresenter
    {
        bind.BindView<TView>(assets, parent);
        bind.BindPresenter<TPresenter>();
    }

    public static Binding BindView<TView>(this Bindings bind, AssetStore assets, Canvas parent) where TView : UiView
        => bind.BindView(assets.Require<Template<TView>>($"{Folder}/{typeof(TView).Name}"), parent);

    public static Binding BindView<TView>(this Bindings bind, Template<TView> view, Canvas parent) where TView : UiView
        => bind.Copy<TView>(view, parent.Object);

    public static Binding BindPresenter<TPresenter>(this Bindings bind) where TPresenter : class, IUiPresenter
        => bind.Single<TPresenter>().Eager();
}
