using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Views;

/// <summary>Gives an entity a component with values that were authored in the scene.</summary>
public interface ICpInit : ICpView
{
    int Index { get; }

    bool Enabled { get; }

    object Value { get; }

    void Initialize(Entity entity);
}
