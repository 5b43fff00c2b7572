/*
 * Binds a template to the services that copy it, so callers choose only the parent.
 */
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Composition;

/// <summary>Creates copies of one template.</summary>
public abstract class TemplateFactory<T>(IServices services, Template<T> template) where T : class, ISceneItem
{
    /// <summary>
    /// Keeps no result: each call asks the services again.
    /// </summary>
    public T Create(SceneObject? parent = null) => services.Copy(template, parent);
}
