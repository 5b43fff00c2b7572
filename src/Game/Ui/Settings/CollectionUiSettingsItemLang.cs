using Keepshore.Engine.Objects;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Ui.Settings;

/// <summary>The languages that the player can choose.</summary>
public sealed class CollectionUiSettingsItemLang(SceneObject collectionRoot, Template<UiSettingsItemLang> collectionPrefab)
    : UiCollection<UiSettingsItemLang>(collectionRoot, collectionPrefab);
