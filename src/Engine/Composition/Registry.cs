using Autofac;
using Autofac.Builder;
using Autofac.Core;
using Autofac.Core.Resolving.Pipeline;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Composition;

/// <summary>Writes the bindings of one container down for Autofac.</summary>
internal sealed class Registry(Container container, Bindings bindings, List<Binding> beingMade)
{
    private readonly HashSet<object?> _ids = [.. bindings.InOrder.Select(binding => binding.Id)];

    public void Register(ContainerBuilder builder)
    {
        foreach (var binding in bindings.InOrder)
        {
            if (binding.Recipe is { } make)
            {
                Register(builder, binding, RegistrationBuilder.ForDelegate(binding.Kind, (_, _) => make(container)));
                continue;
            }
            var registration = RegistrationBuilder.ForType(binding.Kind);
            foreach (object argument in binding.Arguments)
                registration.WithParameter((wanted, _) => wanted.ParameterType.IsInstanceOfType(argument), (_, _) => argument);
            if (_ids.Contains(binding.Kind))
            {
                registration.WithParameter(
                    (wanted, _) => bindings.InOrder.Any(own => Equals(own.Id, binding.Kind) && own.FoundBy.Contains(wanted.ParameterType)),
                    (wanted, context) => context.ResolveKeyed(binding.Kind, wanted.ParameterType));
            }
            Register(builder, binding, registration);
        }
    }

    private void Register<TActivator>(ContainerBuilder builder, Binding binding, IRegistrationBuilder<object, TActivator, SingleRegistrationStyle> registration)
        where TActivator : IConcreteActivatorData
    {
        registration.ExternallyOwned().Keyed(binding.Key, binding.Kind);
        if (!binding.IsTransient)
            registration.SingleInstance();
        foreach (var kind in binding.FoundBy)
            registration.As(binding.Id is { } id ? new KeyedService(id, kind) : new TypedService(kind));
        registration.ConfigurePipeline(pipeline => pipeline.Use(PipelinePhase.Activation, (context, next) => Make(binding, context, next)));
        builder.RegisterComponent(registration.CreateRegistration());
    }

    private void Make(Binding binding, ResolveRequestContext context, Action<ResolveRequestContext> next)
    {
        // Autofac sees cycles within one request only; a component on its way into the scene asks anew.
        if (beingMade.Contains(binding))
            throw new DependencyResolutionException($"Circular component dependency detected: {string.Join(" -> ", beingMade.Append(binding).Select(made => made.Kind.Name))}");
        beingMade.Add(binding);
        try
        {
            next(context);
        }
        finally
        {
            beingMade.RemoveAt(beingMade.Count - 1);
        }
        // A function may hand out what another binding made and cares for.
        if (binding.Recipe is not null && container.IsShared(context.Instance!))
            return;
        if (!binding.IsTransient)
            binding.Instance = context.Instance;
        // Members are filled when all that was asked for exists, so two services may know each other.
        if (!binding.IsGiven && context.Instance is not ISceneItem)
            context.RequestCompleting += (_, completing) => container.Inject(completing.RequestContext.Instance!);
    }
}
