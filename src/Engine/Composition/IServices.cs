using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Composition;

/// <summary>The container, for those who can only ask late. A constructor that can name its services should.</summary>
public interface IServices
{
    T Get<T>() where T : class;

    /// <summary>The service bound under an identifier.</summary>
    T Get<T>(object id) where T : class;

    /// <summary>None when nothing is bound.</summary>
    T? Find<T>() where T : class;

    /// <summary>Lets a new copy enter the scene, below a parent or at the top, and gives it its services.</summary>
    T Copy<T>(Template<T> template, SceneObject? parent = null) where T : class, ISceneItem;

    /// <summary>
    /// Gives services to an object that exists already: a scene object with all below it, a component alone, both once;
    /// anything else at every call.
    /// </summary>
    void Inject(object target);
}
