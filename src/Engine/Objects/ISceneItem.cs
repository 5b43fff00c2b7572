namespace Keepshore.Engine.Objects;

/// <summary>A scene object, or a component on one.</summary>
public interface ISceneItem
{
    SceneObject Object { get; }

    /// <summary>Whether the object was destroyed. True at once, although its last hooks run later.</summary>
    bool IsGone { get; }
}

/// <summary>A long-lived reference to an item that belongs to another owner. Its value is null once the item is gone.</summary>
public readonly record struct Link<T>(T? Target) where T : class, ISceneItem
{
    public T? Value => Target is { IsGone: false } ? Target : null;

    public static implicit operator Link<T>(T? target) => new(target);
}
