using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Ui;

/// <summary>
/// Controls one view, such as a window or a panel. Windows open with <see cref="UiViewCanvasGroup.OpenInFront"/> and close with
/// <see cref="UiViewCanvasGroup.HideAnimation"/>; the methods here show and hide at once, unless a presenter overrides them.
/// </summary>
public interface IUiPresenter
{
    Observable<IUiPresenter> OnShow { get; }

    Observable<IUiPresenter> OnHide { get; }

    UiView GetUiView { get; }

    void Show();

    void ShowWithAnimation(Action? complete = null);

    void Hide();

    void HideWithAnimation(Action? complete = null);

    bool IsShow();
}

/// <summary>The common part of all presenters, independent of the view's type.</summary>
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
}

/// <summary>A presenter with its view. Both are created when the level starts.</summary>
public abstract class UiPresenter<TView> : UiPresenter where TView : UiView
{
    private ILocalizationSetter _localizationSetter = null!;

    public TView View { get; private set; } = null!;
    public ILocalizationProvider Localization { get; private set; } = null!;
    public override UiView GetUiView => View;

    /// <summary>Holds subscriptions that end with the presenter.</summary>
    protected Lifetime Disposables { get; } = new();

    protected SignalBus SignalBus { get; private set; } = null!;

    public void Construct(TView view, ILocalizationProvider localization, ILocalizationSetter localizationSetter, SignalBus signalBus)
        => (View, Localization, _localizationSetter, SignalBus) = (view, localization, localizationSetter, signalBus);

    public override void Initialize()
    {
        LocalizableInit();
        View.AddSignalClick(SignalBus);
    }

    public override void Dispose()
    {
        Disposables.Dispose();
        GC.SuppressFinalize(this);
    }

    public override void Show()
    {
        View.Show(true);
        base.Show();
        SignalBus.Fire(new SignalShowView(View));
        PlayFeedbacksShow(View.FeedbackShow);
    }

    public override void Hide()
    {
        View.Hide();
        base.Hide();
        SignalBus.Fire(new SignalHideView(View));
        PlayFeedbacksShow(View.FeedbackHide);
    }

    public string Translate(string key, params object[] args) => Localization.Get(key, args);

    protected void LocalizableInit() => _localizationSetter.InitLocalizable(View);

    protected void PlayFeedbacksShow(Feedback? feedback) => SignalBus.Fire(new SignalPlayFeedback(feedback));
}
