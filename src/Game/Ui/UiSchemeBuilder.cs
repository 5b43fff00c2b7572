/*
 * Treats a group of presenters as one unit. A subclass fills the list by calling AddPresenter in
 * Initialize; until then the group is empty and showing, hiding or locking does nothing. Calls go
 * through the list in the order of adding.
 */
using System.Diagnostics.CodeAnalysis;

namespace Keepshore.Game.Ui;

/// <summary>Presenters that are shown, hidden and locked together.</summary>
public abstract class UiSchemeBuilder(IServices services) : IInitializable
{
    private readonly List<IUiPresenter> _presenters = [];

    /// <summary>Adds the presenters of the scheme.</summary>
    public abstract void Initialize();

    public IReadOnlyList<IUiPresenter> GetPresenters() => _presenters;

    public void Show(bool withAnimation)
    {
        foreach (var presenter in _presenters)
        {
            // Animations aren't waited for: each presenter is started right after the one before.
            if (withAnimation)
                presenter.ShowWithAnimation();
            else
                presenter.Show();
        }
    }

    public void Hide(bool withAnimation)
    {
        // Presenters that are already hidden are called too, and UiPresenter<TView>.Hide fires its
        // hide signal even then.
        foreach (var presenter in _presenters)
        {
            if (withAnimation)
                presenter.HideWithAnimation();
            else
                presenter.Hide();
        }
    }

    public void Lock() => SetLock(true);

    public void UnLock() => SetLock(false);

    /// <summary>
    /// With several shown, the one added first is returned.
    /// </summary>
    public bool HasShowAny([NotNullWhen(true)] out IUiPresenter? uiPresenter)
        => (uiPresenter = _presenters.Find(static presenter => presenter.IsShow())) is not null;

    protected void AddPresenter<T>() where T : class, IUiPresenter => _presenters.Add(services.Get<T>());

    private void SetLock(bool value)
    {
        foreach (var presenter in _presenters)
            presenter.Lock(value);
    }
}
