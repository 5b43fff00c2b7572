namespace Keepshore.Engine.Objects;

/// <summary>An object in a scene, or a component on one, that may be destroyed later.</summary>
public interface ISceneItem
{
    SceneObject Object { get; }

    /// <summary>Whether it was destroyed; true from inside that call on.</summary>
    bool IsGone { get; }
}

/// <summary>A long-lived reference to an item that belongs to another owner. Its value is null once the item is gone.</summary>
public readonly record struct Link<T>(T? Target) where T : class, ISceneItem
{
    public T? Value => Target is { IsGone: false } ? Target : null;

    public static implicit operator Link<T>(T? target) => new(target);
}
