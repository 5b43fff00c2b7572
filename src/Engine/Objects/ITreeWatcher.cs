namespace Keepshore.Engine.Objects;

/// <summary>A component that follows changes of its object's transform and children.</summary>
internal interface ITreeWatcher
{
    /// <summary>Called when the object's own position, rotation or scale has changed, not when a parent moves.</summary>
    void OnMoved();

    /// <summary>Called when a child was added, removed or reordered.</summary>
    void OnChildrenChanged();
}
