namespace Keepshore.Engine.Composition;

/// <summary>Called once, after all eager services of the container exist.</summary>
public interface IInitializable
{
    void Initialize();
}
