namespace Keepshore.Game.Ecs.Views;

/// <summary>Base of values with a view, which ends with them.</summary>
public abstract class CpViewHolder<TView> : ICpViewHolder, IDisposable where TView : class, ICpView
{
    public TView? view;

    public ICpView? View => view;

    public virtual void Dispose()
    {
        (view as IDisposable)?.Dispose();
        GC.SuppressFinalize(this);
    }
}
