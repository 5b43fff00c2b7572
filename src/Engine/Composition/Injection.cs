using System.Reflection;

namespace Keepshore.Engine.Composition;

/// <summary>The Construct methods of a class and its base classes, through which it gets its services. Those of base classes run first.</summary>
internal sealed class Injection
{
    private const string MethodName = "Construct";

    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly List<(MethodInvoker Invoker, ParameterInfo[] Parameters)> _methods = [];

    public Injection(Type kind)
    {
        for (var at = kind; at is not null; at = at.BaseType)
        {
            // An override runs when the method of the base class is called.
            _methods.InsertRange(0, at.GetMember(MethodName, MemberTypes.Method, Declared).Cast<MethodInfo>()
                .Where(static method => method.GetBaseDefinition() == method)
                .Select(method => (MethodInvoker.Create(method), method.GetParameters())));
        }
    }

    /// <summary>All services that the methods require.</summary>
    public IEnumerable<Type> Required => _methods.SelectMany(static method => method.Parameters).Where(static wanted => !wanted.HasDefaultValue)
        .Select(static wanted => wanted.ParameterType);

    public void Run(object target, Func<Type, object?> find)
    {
        foreach (var (invoker, parameters) in _methods)
        {
            object?[] services = new object?[parameters.Length];
            for (int i = 0; i < services.Length; i++)
            {
                var wanted = parameters[i];
                services[i] = wanted.HasDefaultValue ? find(wanted.ParameterType) : Require(find, wanted.ParameterType, target);
            }
            invoker.Invoke(target, services.AsSpan());
        }
    }

    private static object Require(Func<Type, object?> find, Type kind, object target)
        => find(kind) ?? throw new InvalidOperationException(Registry.Unbound(target.GetType(), kind));
}
