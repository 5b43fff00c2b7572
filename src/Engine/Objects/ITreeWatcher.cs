namespace Keepshore.Engine.Objects;

/// <summary>A component that keeps something up to date with its object's place and children.</summary>
internal interface ITreeWatcher
{
    /// <summary>The object's own place was set; moves of its parents are not told.</summary>
    void OnMoved();

    /// <summary>A child came, went or took another place among its siblings.</summary>
    void OnChildrenChanged();
}
