namespace Keepshore.Engine.Objects;

/// <summary>A named recipe for a tree. Each copy is made afresh, so references inside it point inside.</summary>
public sealed class Template<T>(string name, Func<T> recipe) : ITemplate where T : class, ISceneItem
{
    private T? _prototype;

    public string Name => name;

    /// <summary>One copy to be read, never to enter a scene.</summary>
    public T Prototype => _prototype ??= Make();

    SceneObject ITemplate.Prototype => Prototype.Object;

    /// <summary>A new copy, outside any scene, that bears the template's name.</summary>
    public T Make()
    {
        var made = recipe();
        made.Object.Name = name;
        return made;
    }

    SceneObject ITemplate.Make() => Make().Object;
}

/// <summary>A template of any kind, for those who need only the object.</summary>
public interface ITemplate
{
    string Name { get; }

    SceneObject Prototype { get; }

    SceneObject Make();
}
