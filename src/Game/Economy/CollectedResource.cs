using Keepshore.Engine.Objects;

namespace Keepshore.Game.Economy;

/// <summary>Something in the world that is worked for a currency.</summary>
public class CollectedResource : Component
{
    public virtual bool CanCollect => Object.IsActiveInScene;
}
