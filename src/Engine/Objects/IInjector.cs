namespace Keepshore.Engine.Objects;

/// <summary>Hands services to the components of an object and all below it, inactive ones included.</summary>
public interface IInjector
{
    void Inject(Component component);
}
