using Keepshore.Engine.Objects;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Ui.Widgets;

/// <summary>A list of plain views, such as a row of stars.</summary>
public sealed class CollectionUiViews(SceneObject collectionRoot, Template<UiView> collectionPrefab) : UiCollection<UiView>(collectionRoot, collectionPrefab);
