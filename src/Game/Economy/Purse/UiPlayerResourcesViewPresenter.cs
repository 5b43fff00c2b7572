/*
 * Shows a counter per currency in the purse and keeps it in step with the amounts in the currency
 * controller. Initialize subscribes to two events: the first creates a counter through AddCounter,
 * the second hands a changed amount to UpdateCounter. Both go through SetAmount, which reveals a
 * counter at its first amount other than zero. A change is ignored until the currency has its
 * counter.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Utils;
using R3;

namespace Keepshore.Game.Economy.Purse;

/// <inheritdoc cref="IUiPlayerResourcesViewPresenter"/>
public sealed class UiPlayerResourcesViewPresenter(ICurrencyController currencyController, ISceneController sceneController, GameConfig gameConfig, TweenSystem tweens)
    : UiPresenter<UiPlayerResourcesView>, IUiPlayerResourcesViewPresenter
{
    private readonly Subject<string> _onHasSetValueNotZero = new();
    private readonly Dictionary<string, UiResourceItemView> _items = [];
    /// <summary>
    /// The last number animation of each counter, kept so that the next change can stop it.
    /// </summary>
    private readonly Dictionary<UiResourceItemView, Tween> _counts = [];

    public Observable<string> OnHasSetValueNotZero => _onHasSetValueNotZero;

    public Rect CollectPointRectTransform => View.CollectPoint;

    public override void Initialize()
    {
        base.Initialize();
        // On a travel level nothing is subscribed, so no counter is ever created.
        if (sceneController.IsTravelLevel)
        {
            View.Object.IsActive = false;
            return;
        }
        View.Object.SiblingIndex = 0;
        currencyController.OnCurrencyInit.Subscribe(AddCounter).AddTo(Disposables);
        currencyController.OnCurrencyChange.Subscribe(UpdateCounter).AddTo(Disposables);
    }

    public void ShowPanel() => View.Show(true);

    public void HidePanel() => View.Hide();

    public IReadOnlyDictionary<string, UiResourceItemView> GetResourceItems() => _items;

    private void AddCounter(string id)
    {
        // The pattern also rejects an unknown currency, and a repeated event keeps the existing
        // counter.
        if (gameConfig.GetCurrencyData(id) is not { isXp: false, isBallistaXp: false, shouldPlayerStack: false, shouldHideInUI: false } currency || _items.ContainsKey(id))
            return;
        var item = (currency.isImportant ? View.collectionImportantResourceItems : View.collectionResourceItems).AddItem();
        long amount = currencyController.GetAmount(id);
        (item.CurrencyId, item.IsImportant) = (id, currency.isImportant);
        item.imageIcon.Picture = currency.icon;
        item.textAmount.Text = amount.ToFormatNumber();
        item.Object.IsActive = currency.isImportant;
        // Registered before SetAmount, so listeners to its event already find the counter in
        // GetResourceItems.
        _items.Add(id, item);
        SetAmount(item, amount);
    }

    private void UpdateCounter(string id)
    {
        if (!_items.TryGetValue(id, out var item))
            return;
        // Read the old amount before SetAmount overwrites it. From 100 to 200, the label shows 125
        // at a share of .25.
        long from = item.Amount, to = currencyController.GetAmount(id);
        SetAmount(item, to);
        // Two running animations would write to the same label.
        if (_counts.TryGetValue(item, out var running))
            running.Kill();
        item.imageIcon.Transform.LocalScale = Vector3.One;
        tweens.Punch(item.imageIcon, .1f, .2f).TiedTo(item);
        // The number runs to its new value, so that the player sees which one changes.
        _counts[item] = tweens.Value(0, 1, .3f, share => item.textAmount.Text = (share < 1 ? to - (long)((to - from) * (double)(1 - share)) : to).ToFormatNumber()).TiedTo(item);
    }

    private void SetAmount(UiResourceItemView item, long amount)
    {
        item.Amount = amount;
        // Only the first amount other than zero passes, so the event fires once per counter, which
        // stays visible at zero later.
        if (amount == 0 || item.HasSetValueNotZero)
            return;
        item.HasSetValueNotZero = true;
        item.Object.IsActive = true;
        _onHasSetValueNotZero.OnNext(item.CurrencyId);
    }
}
