using System.Reflection;
using Autofac;
using Autofac.Builder;
using Autofac.Core;
using Autofac.Core.Resolving.Pipeline;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Composition;

/// <summary>Writes the bindings of one container down for Autofac.</summary>
internal sealed class Registry(Container container, Bindings bindings, List<Binding> beingMade)
{
    private readonly ILookup<object?, Binding> _byId = bindings.InOrder.ToLookup(static binding => binding.Id);

    public void Register(ContainerBuilder builder)
    {
        foreach (var binding in bindings.InOrder)
        {
            var registration = RegistrationBuilder.ForDelegate(binding.Kind, (context, _) => binding.Recipe?.Invoke(container) ?? Construct(binding, context)).ExternallyOwned().Keyed(binding.Key, binding.Kind);
            if (!binding.IsTransient)
                registration.SingleInstance();
            foreach (var kind in binding.FoundBy)
                registration.As(binding.Id is { } id ? new KeyedService(id, kind) : new TypedService(kind));
            registration.ConfigurePipeline(pipeline => pipeline.Use(PipelinePhase.Activation, (context, next) => Make(binding, context, next)));
            builder.RegisterComponent(registration.CreateRegistration());
        }
    }

    /// <summary>Autofac would compile a call for each constructor first. Most are called once, and hundreds of them held up the start.</summary>
    private object Construct(Binding binding, IComponentContext context)
    {
        var constructor = binding.Kind.GetConstructors().MaxBy(static constructor => constructor.GetParameters().Length)
            ?? throw new DependencyResolutionException($"{binding.Kind} has no public constructor");
        return constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, [.. constructor.GetParameters().Select(Find)], null);

        object? Find(ParameterInfo wanted)
        {
            var kind = wanted.ParameterType;
            if (Array.Find(binding.Arguments, kind.IsInstanceOfType) is { } argument)
                return argument;
            if (_byId[binding.Kind].Any(own => own.FoundBy.Contains(kind)))
                return context.ResolveKeyed(binding.Kind, kind);
            return wanted.HasDefaultValue ? context.ResolveOptional(kind) ?? wanted.DefaultValue : context.Resolve(kind);
        }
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
