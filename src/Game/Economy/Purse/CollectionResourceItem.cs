using Keepshore.Engine.Objects;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Economy.Purse;

/// <summary>Counters side by side.</summary>
public sealed class CollectionResourceItem(SceneObject collectionRoot, Template<UiResourceItemView> collectionPrefab)
    : UiCollection<UiResourceItemView>(collectionRoot, collectionPrefab);
