namespace Keepshore.Engine.Composition;

/// <summary>Called in every step, after the triggers and before anything walks.</summary>
public interface IFixedTickable
{
    void FixedTick();
}
