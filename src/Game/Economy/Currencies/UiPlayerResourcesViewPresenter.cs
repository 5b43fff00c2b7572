using System.Diagnostics.CodeAnalysis;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>The panel with the contents of the purse. It is shown at home only.</summary>
public sealed class UiPlayerResourcesViewPresenter(
    ICurrencyController currencyController, ISceneController sceneController, GameConfig gameConfig, TweenSystem tweens)
    : UiPresenter<UiPlayerResourcesView>
{
    /// <summary>The counters, by currency id.</summary>
    private readonly Dictionary<string, UiResourceItemView> _items = [];
    private readonly Dictionary<UiResourceItemView, Tween> _countTweens = [];

    public override void Initialize()
    {
        base.Initialize();
        if (sceneController.IsTravelLevel)
        {
            View.Object.IsActive = false;
            return;
        }
        View.Object.SiblingIndex = 0;
        currencyController.OnCurrencyInit.Subscribe(AddCounter).TiedTo(Disposables);
        currencyController.OnCurrencyChange.Subscribe(UpdateCounter).TiedTo(Disposables);
        Localization.OnChangeLanguage.Subscribe(_ => WriteAmounts()).TiedTo(Disposables);
    }

    private bool HasCounter(string id, [NotNullWhen(true)] out CurrencyData? currency)
        => (currency = gameConfig.GetCurrencyData(id)) is { isXp: false, isBallistaXp: false, shouldPlayerStack: false, shouldHideInUI: false };

    private void AddCounter(string id)
    {
        if (!HasCounter(id, out var currency) || _items.ContainsKey(id))
            return;
        if (currency.isImportant)
            Fill(View.collectionImportantResourceItems.AddItem(), currency);
        else if (View.LastResourcesCount == 0)
            Fill(View.collectionResourceItems.AddItem(), currency);
    }

    private void Fill(UiResourceItemView item, CurrencyData currency)
    {
        long amount = currencyController.GetAmount(currency.Id);
        item.CurrencyId = item.Source.CurrencyId = currency.Id;
        item.IsImportant = currency.isImportant;
        item.imageIcon.Picture = currency.isImportant ? currency.iconBg ?? currency.icon : currency.icon;
        item.textAmount.Text = amount.ToFormatNumber();
        item.Object.IsActive = currency.isImportant;
        _items.Add(currency.Id, item);
        SetAmount(item, amount);
    }

    private void UpdateCounter(string id)
    {
        if (!HasCounter(id, out var currency))
            return;
        if (!_items.TryGetValue(id, out var item))
            Fill(item = TakeCounter(), currency);
        long from = item.Amount, to = currencyController.GetAmount(id);
        SetAmount(item, to);
        if (_countTweens.TryGetValue(item, out var running))
            running.Kill();
        item.imageIcon.Transform.LocalScale = Vector3.One;
        tweens.Punch(item.imageIcon, .1f, .2f).InRealTime().TiedTo(item);
        // The number runs to its new value, so that the player notices which counter changes.
        _countTweens[item] = tweens.Value(0, 1, .3f,
            share => item.textAmount.Text = (share < 1 ? to - (long)((to - from) * (double)(1 - share)) : to).ToFormatNumber())
            .InRealTime().TiedTo(item);
    }

    private void WriteAmounts()
    {
        foreach (var item in _items.Values)
            item.textAmount.Text = item.Amount.ToFormatNumber();
    }

    /// <summary>Returns a new counter, or the oldest one when there are as many as allowed.</summary>
    private UiResourceItemView TakeCounter()
    {
        var counters = View.collectionResourceItems;
        if (View.LastResourcesCount == 0 || counters.Count() < View.LastResourcesCount)
            return counters.AddItem();
        var oldest = counters.CollectionRoot.Children[0].Require<UiResourceItemView>();
        oldest.Object.SiblingIndex = int.MaxValue;
        _items.Remove(oldest.CurrencyId);
        return oldest;
    }

    private void SetAmount(UiResourceItemView item, long amount)
    {
        item.Amount = amount;
        if (item.IsImportant)
            return;
        View.collectionResourceItems.CollectionRoot.IsActive = _items.Values.Any(static other => other is { IsImportant: false, Amount: > 0 });
        // Once visible, a counter stays there, even at 0.
        if (amount > 0)
            item.Object.IsActive = true;
    }
}

/// <summary>View of the purse at the edge of the screen.</summary>
public sealed class UiPlayerResourcesView : UiView
{
    /// <summary>Where pieces of currencies without a counter land.</summary>
    public required Rect CollectPoint;

    /// <summary>
    /// Maximum number of counters for goods that aren't important; unlimited when 0. With a limit, they appear only when their
    /// amount changes.
    /// </summary>
    public int LastResourcesCount;
    public required CollectionResourceItem collectionResourceItems;
    public required CollectionResourceItem collectionImportantResourceItems;

    /// <summary>Returns where pieces of a currency land, and shows its counter if it was hidden.</summary>
    public Rect ReceiveAt(string currencyId)
        => Find(collectionImportantResourceItems, currencyId) ?? Find(collectionResourceItems, currencyId) ?? CollectPoint;

    private static Rect? Find(CollectionResourceItem items, string currencyId)
    {
        foreach (var item in items.GetItems())
        {
            if (item.CurrencyId != currencyId)
                continue;
            item.Object.IsActive = items.CollectionRoot.IsActive = true;
            return item.imageIcon.Object.Get<Rect>();
        }
        return null;
    }
}

/// <summary>Counter of one currency.</summary>
public sealed class UiResourceItemView : UiView
{
    public required Image imageIcon;
    public required Label textAmount;
    public required SourceButton Source;

    /// <summary>Displayed amount.</summary>
    public long Amount { get; set; }

    public string CurrencyId { get; set; } = "";

    public bool IsImportant { get; set; }
}

/// <summary>A group of counters.</summary>
public sealed class CollectionResourceItem(SceneObject collectionRoot, Template<UiResourceItemView> collectionPrefab)
    : UiCollection<UiResourceItemView>(collectionRoot, collectionPrefab);
