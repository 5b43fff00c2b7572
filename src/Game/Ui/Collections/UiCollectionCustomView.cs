using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Ui.Collections;

/// <summary>A list of views, each made from the template that the caller passes.</summary>
public class UiCollectionCustomView<TView>(SceneObject collectionRoot) : Component where TView : UiView
{
    private readonly List<TView> _items = [];
    private ILocalizationSetter? _localizationSetter;
    private SignalBus? _signalBus;

    public SceneObject CollectionRoot => collectionRoot;

    /// <summary>Holds subscriptions to the items, which end when the whole list is cleared.</summary>
    public Lifetime ItemsCompositeDisposable { get; } = new();

    public void Construct(ILocalizationSetter? localizationSetter = null, SignalBus? signalBus = null)
        => (_localizationSetter, _signalBus) = (localizationSetter, signalBus);

    /// <param name="checkActive">Whether to switch on a view whose template is inactive.</param>
    public TView AddItem(Template<TView> template, bool checkActive = true)
    {
        var item = template.Make();
        collectionRoot.Add(item.Object);
        _localizationSetter?.InitLocalizable(item);
        if (checkActive)
            item.Object.IsActive = true;
        if (_signalBus is not null)
            item.AddSignalClick(_signalBus);
        _items.Add(item);
        return item;
    }

    public void RemoveItem(TView item)
    {
        RemoveLocalize(item);
        _items.Remove(item);
        item.Object.Destroy();
    }

    public void RemoveLocalize(TView item) => _localizationSetter?.Remove(item);

    public IReadOnlyList<TView> GetItems() => _items;

    public int Count() => _items.Count;

    public void Clear()
    {
        foreach (var item in _items)
        {
            RemoveLocalize(item);
            item.Object.Destroy();
        }
        _items.Clear();
        ItemsCompositeDisposable.Clear();
    }
}
