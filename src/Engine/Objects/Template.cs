namespace Keepshore.Engine.Objects;

/// <summary>A named recipe for a tree. Each copy is built separately, so that references inside it never point to another copy.</summary>
public sealed class Template<T>(string name, Func<T> recipe) : ITemplate where T : class, ISceneItem
{
    private T? _prototype;

    public string Name => name;

    /// <summary>A copy for reading. It never enters a scene.</summary>
    public T Prototype => _prototype ??= Make();

    SceneObject ITemplate.Prototype => Prototype.Object;

    /// <summary>Returns a new copy with the template's name, outside any scene.</summary>
    public T Make()
    {
        var made = recipe();
        made.Object.Name = name;
        return made;
    }

    SceneObject ITemplate.Make() => Make().Object;
}

/// <summary>A template of any type, for code that only needs the object.</summary>
public interface ITemplate
{
    string Name { get; }

    SceneObject Prototype { get; }

    SceneObject Make();
}
