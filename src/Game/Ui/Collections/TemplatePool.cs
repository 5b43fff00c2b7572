namespace Keepshore.Game.Ui.Collections;

/// <summary>Copies of one template below a parent. A hidden copy is free; when there is none, the pool grows.</summary>
public sealed class TemplatePool<T> where T : Component
{
    private readonly List<T> _instantiatedTemplates;
    private readonly Template<T> _template;
    private readonly SceneObject _parent;

    public TemplatePool(Template<T> template, SceneObject parent, int capacity)
    {
        (_template, _parent) = (template, parent);
        _instantiatedTemplates = new List<T>(capacity);
        for (int i = 0; i < capacity; i++)
            Make(isActive: false);
    }

    public T GetFirstAvailable() => TakeFree(_instantiatedTemplates) ?? Make(isActive: true);

    /// <summary>Hides an item, which makes it free. Items of other owners are ignored.</summary>
    public void Release(T item)
    {
        if (_instantiatedTemplates.Contains(item))
            item.Object.IsActive = false;
    }

    public void ReleaseAll()
    {
        foreach (var item in _instantiatedTemplates)
            item.Object.IsActive = false;
    }

    public void SetAllToScaleOne()
    {
        foreach (var item in _instantiatedTemplates)
            item.Transform.LocalScale = Vector3.One;
    }

    public IEnumerable<T> GetActiveTemplates() => _instantiatedTemplates.Where(static item => item.Object.IsActive);

    /// <summary>Shows and returns the first free item, or null when there is none.</summary>
    internal static T? TakeFree(IReadOnlyList<T> items)
    {
        for (int i = 0; i < items.Count; i++)
        {
            if (items[i].IsGone || items[i].Object.IsActive)
                continue;
            items[i].Object.IsActive = true;
            return items[i];
        }
        return null;
    }

    private T Make(bool isActive)
    {
        var item = _template.Make();
        item.Object.IsActive = isActive;
        _parent.Add(item.Object);
        _instantiatedTemplates.Add(item);
        return item;
    }
}
