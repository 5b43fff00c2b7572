using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Composition;

/// <summary>Creates a copy of one template at each call. Each view that is created during play has its own factory, bound with its template.</summary>
public abstract class TemplateFactory<T>(IServices services, Template<T> template) where T : class, ISceneItem
{
    public T Create(SceneObject? parent = null) => services.Copy(template, parent);
}
