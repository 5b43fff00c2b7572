namespace Keepshore.Engine.Composition;

/// <summary>Called in every step, after the components' late updates.</summary>
public interface ILateTickable
{
    void LateTick();
}
