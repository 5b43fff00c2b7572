using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Platform;
using Keepshore.Game.Services;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>The panel of the ballista: a button to shoot, and an icon for each shot.</summary>
public interface IUiBallistaViewPresenter
{
    Observable<Unit> OnAttack { get; }

    /// <summary>Emits when the player leaves the ballista.</summary>
    Observable<Unit> OnLeave { get; }

    /// <summary>Opens the panel with an icon for each shot. The button to shoot is hidden and disabled at first.</summary>
    void ShowPanel(int bulletCount);

    void HidePanel();

    /// <summary>Enables the button to shoot, or disables it while the ballista is being loaded.</summary>
    void ActivateAttackButton(bool value);

    void ShowAttackButton(bool value);

    /// <summary>Greys out the icon of a shot.</summary>
    /// <param name="bulletsLeft">Number of shots including the one that is being fired.</param>
    void RemoveFromBulletStorage(int bulletsLeft);
}

/// <inheritdoc cref="IUiBallistaViewPresenter"/>
public sealed class UiBallistaViewPresenter(CanvasSystem canvases, TweenSystem tweens, IUiSettingsOpenViewPresenter settings)
    : UiPresenter<UiBallistaView>, IUiBallistaViewPresenter
{
    /// <summary>Lets Escape leave the ballista while the panel is open.</summary>
    private IDisposable? _back;

    public Observable<Unit> OnAttack => View.buttonAttack.Clicked;
    public Observable<Unit> OnLeave => View.buttonLeave.Clicked;

    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = false;
    }

    public override void Dispose()
    {
        canvases.Presses.Focus.Main = null;
        _back?.Dispose();
        base.Dispose();
    }

    public void ShowPanel(int bulletCount)
    {
        settings.HidePanel();
        View.collectionAmmoBombItem.Clear();
        for (int i = 0; i < bulletCount; i++)
            View.collectionAmmoBombItem.AddItem();
        ActivateAttackButton(false);
        ShowAttackButton(false);
        canvases.Presses.Focus.Main = View.buttonAttack;
        _back = canvases.Presses.Back.Add(View.Object, View.buttonLeave.Click);
        Show();
    }

    public void HidePanel()
    {
        canvases.Presses.Focus.Main = null;
        _back?.Dispose();
        Hide();
        settings.ShowPanel();
        SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_ui_ballista_close"));
    }

    public void ActivateAttackButton(bool value) => View.buttonAttack.IsInteractable = value;

    public void ShowAttackButton(bool value) => View.buttonAttack.Object.IsActive = value;

    public void RemoveFromBulletStorage(int bulletsLeft)
    {
        var items = View.collectionAmmoBombItem.GetItems();
        var item = items[items.Count - bulletsLeft];
        item.icon.IsGrey = true;
        tweens.Punch(item, .3f, .3f, vibrato: 2);
    }
}

public sealed class UiBallistaView : UiView
{
    public required Button buttonAttack { get; init; }
    public required Button buttonLeave { get; init; }
    public required UiCollection<UiAmmoBombItem> collectionAmmoBombItem { get; init; }
}

/// <summary>The icon of one shot.</summary>
public sealed class UiAmmoBombItem : UiView
{
    public required Image icon { get; init; }
}
