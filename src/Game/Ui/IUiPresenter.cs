using R3;

namespace Keepshore.Game.Ui;

/// <summary>Runs one window or panel.</summary>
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

    /// <summary>Switches all its buttons off or on.</summary>
    void Lock(bool value);
}
