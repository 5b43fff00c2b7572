using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Views;

/// <summary>A component whose values were authored in the scene and end with it.</summary>
public abstract class EpComponent<TValues> : IEntityComponent, IDisposable where TValues : class
{
    public TValues Values = null!;

    public void Dispose()
    {
        (Values as IDisposable)?.Dispose();
        Values = null!;
        GC.SuppressFinalize(this);
    }
}
