namespace Keepshore.Engine.Objects;

/// <summary>What stands in a scene and may be gone later: an object, or a component on one.</summary>
public interface ISceneItem
{
    SceneObject Object { get; }

    /// <summary>True from the call that destroys it on.</summary>
    bool IsGone { get; }
}
