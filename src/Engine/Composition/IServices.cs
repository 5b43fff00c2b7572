using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Composition;

/// <summary>The container, for code that can only request services late. Constructors should name their services instead.</summary>
public interface IServices
{
    T Get<T>() where T : class;

    /// <summary>Returns the service bound under an identifier.</summary>
    T Get<T>(object id) where T : class;

    /// <summary>Returns the service, or null if none is bound.</summary>
    T? Find<T>() where T : class;

    /// <summary>Adds a new copy of a template below a parent, or at the top of the scene. There, it lasts as long as the services of this container.</summary>
    T Copy<T>(Template<T> template, SceneObject? parent = null) where T : class, ISceneItem;

    /// <summary>
    /// Injects services into an existing object. For a scene object, that includes everything below it. A component gets its services
    /// only once, any other object at every call.
    /// </summary>
    void Inject(object target);
}
