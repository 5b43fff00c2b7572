using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Economy.Formations;

/// <summary>Places where things wait. Each child of its object is one place, in order.</summary>
public abstract class StockFormationBase : Component
{
    /// <summary>Size of the models that <see cref="ShowTemplate"/> puts up.</summary>
    public Vector3 Scale { get; init; } = Vector3.One;

    /// <summary>Puts a model on every place that bears nothing.</summary>
    public void ShowTemplate(Template<SceneObject> template)
    {
        foreach (var place in Object.Children)
        {
            if (place.Children.Count == 0)
                place.Add(template.Make()).Transform.LocalScale = Scale;
        }
    }

    /// <summary>Takes the first thing off every place.</summary>
    public void ClearTemplates()
    {
        foreach (var place in Object.Children)
        {
            if (place.Children.Count > 0)
                place.Children[0].Destroy();
        }
    }
}
