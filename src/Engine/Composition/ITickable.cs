namespace Keepshore.Engine.Composition;

/// <summary>Called in every step, after the components have updated.</summary>
public interface ITickable
{
    void Tick();
}
