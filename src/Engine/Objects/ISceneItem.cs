namespace Keepshore.Engine.Objects;

/// <summary>What stands in a scene and may be gone later: an object, or a component on one.</summary>
public interface ISceneItem
{
    SceneObject Object { get; }

    /// <summary>True from the call that destroys it on.</summary>
    bool IsGone { get; }
}

/// <summary>A reference kept over time to something that belongs to someone else and may be gone by now.</summary>
public readonly record struct Link<T>(T? Target) where T : class, ISceneItem
{
    public T? Value => Target is { IsGone: false } ? Target : null;

    public static implicit operator Link<T>(T? target) => new(target);
}
