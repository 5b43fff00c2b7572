namespace Keepshore.Engine.Objects;

/// <summary>A template of any kind, for those who need only the object.</summary>
public interface ITemplate
{
    string Name { get; }

    SceneObject Prototype { get; }

    SceneObject Make();
}
