namespace Keepshore.Game.Ui.Collections;

/// <summary>A list of views made from one template. <see cref="GetPoolItem"/> uses hidden ones again.</summary>
public class UiCollection<TView>(SceneObject collectionRoot, Template<TView> collectionPrefab)
    : UiCollectionCustomView<TView>(collectionRoot) where TView : UiView
{
    public Template<TView> GetCollectionPrefab => collectionPrefab;

    public TView AddItem(bool checkActive = true) => AddItem(collectionPrefab, checkActive);

    public void InitPool(int count)
    {
        for (int i = 0; i < count; i++)
            ReleasePoolItem(AddItem(checkActive: false));
    }

    public TView GetPoolItem() => TemplatePool<TView>.TakeFree(GetItems()) ?? AddItem();

    public void ReleasePoolItem(TView item) => item.Object.IsActive = false;
}

/// <summary>A list of views that need no class of their own.</summary>
public sealed class CollectionUiViews(SceneObject collectionRoot, Template<UiView> collectionPrefab) : UiCollection<UiView>(collectionRoot, collectionPrefab);
