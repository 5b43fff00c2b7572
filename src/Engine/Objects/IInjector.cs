namespace Keepshore.Engine.Objects;

/// <summary>Hands services to the components that enter a scene, inactive ones included, each once.</summary>
public interface IInjector
{
    void Inject(Component component);
}
