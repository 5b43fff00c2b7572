using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using R3;

namespace Keepshore.Game.Ui;

/// <summary>What all presenters do alike, whatever their view.</summary>
public abstract class UiPresenter : IUiPresenter, IInitializable, IDisposable
{
    private readonly Subject<IUiPresenter> _onShow = new();
    private readonly Subject<IUiPresenter> _onHide = new();

    public Observable<IUiPresenter> OnShow => _onShow;

    public Observable<IUiPresenter> OnHide => _onHide;

    public abstract UiView GetUiView { get; }

    public virtual void Initialize()
    {
    }

    public virtual void Dispose() => GC.SuppressFinalize(this);

    public virtual void Show() => _onShow.OnNext(this);

    public virtual void ShowWithAnimation(Action? complete = null)
    {
        Show();
        complete?.Invoke();
    }

    public virtual void Hide() => _onHide.OnNext(this);

    public virtual void HideWithAnimation(Action? complete = null)
    {
        Hide();
        complete?.Invoke();
    }

    public virtual bool IsShow() => GetUiView.IsShow();

    public virtual void Lock(bool value)
    {
        foreach (var button in GetUiView.Object.FindAll<Button>())
            button.IsEnabled = !value;
    }
}
