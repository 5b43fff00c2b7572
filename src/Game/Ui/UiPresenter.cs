using Keepshore.Engine.Composition;
using R3;

namespace Keepshore.Game.Ui;

/// <summary>What every presenter tells, whatever its view.</summary>
public abstract class UiPresenter : IInitializable, IDisposable
{
    private readonly Subject<IUiPresenter> _onShow = new();
    private readonly Subject<IUiPresenter> _onHide = new();

    public Observable<IUiPresenter> OnShow => _onShow;

    public Observable<IUiPresenter> OnHide => _onHide;

    public virtual void Initialize()
    {
    }

    public virtual void Dispose() => GC.SuppressFinalize(this);

    public virtual void Show() => _onShow.OnNext((IUiPresenter)this);

    public virtual void Hide() => _onHide.OnNext((IUiPresenter)this);

    public abstract bool IsShow();
}
