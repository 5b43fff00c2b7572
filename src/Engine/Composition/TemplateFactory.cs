using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Composition;

/// <summary>Makes a new copy of one template at each call. A view that is made in play has its own, bound with the template.</summary>
public abstract class TemplateFactory<T>(IServices services, Template<T> template) where T : class, ISceneItem
{
    public T Create(SceneObject? parent = null) => services.Copy(template, parent);
}
