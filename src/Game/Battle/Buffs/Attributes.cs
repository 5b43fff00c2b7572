using System.Reflection;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Battle.Buffs;

/// <summary>Changes attributes by their type. Buffs add and subtract amounts, so several buffs add up.</summary>
public static class AttributeComponentExtensions
{
    /// <summary>Index of each attribute's component in the context.</summary>
    private static readonly Dictionary<EAttributeType, int> Indices = AttributeComponentsLookup.Info.ComponentTypes.Index()
        .Where(static component => component.Item.IsSubclassOf(typeof(AAttributeComponent)))
        .ToDictionary(static component => component.Item.GetCustomAttribute<AttributeTypeAttribute>()!.Value, static component => component.Index);

    extension(AttributeEntity entity)
    {
        public void Add(EAttributeType type, float baseValue)
        {
            int index = Indices[type];
            var component = (AAttributeComponent)Activator.CreateInstance(AttributeComponentsLookup.Info.ComponentTypes[index])!;
            component.Base = baseValue;
            entity.Add(index, component);
        }

        public void SetBase(EAttributeType type, float value) => entity.Change(type, value, static (component, value) => component.Base = value);

        public void IncAdd(EAttributeType type, float value) => entity.Change(type, value, static (component, value) => component.Add += value);

        public void SubAdd(EAttributeType type, float value) => entity.IncAdd(type, -value);

        public void IncMul(EAttributeType type, float value) => entity.Change(type, value, static (component, value) => component.Mul += value);

        public void SubMul(EAttributeType type, float value) => entity.IncMul(type, -value);

        public float GetFinal(EAttributeType type) => entity.Get<AAttributeComponent>(Indices[type]).Final;

        private void Change(EAttributeType type, float value, Action<AAttributeComponent, float> change)
        {
            var component = entity.Get<AAttributeComponent>(Indices[type]);
            change(component, value);
            entity.Replace(Indices[type], component);
        }
    }
}

public enum EAttributeType
{
    None = 0,
    ObjectDamage = 1,
}

/// <summary>Names the attribute that a component holds.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AttributeTypeAttribute(EAttributeType value) : Attribute
{
    public EAttributeType Value => value;
}

/// <summary>A value that buffs can change: base times factor plus addition.</summary>
public abstract class AAttributeComponent : IEntityComponent
{
    public float Base;
    public float Add;
    public float Mul = 1;

    public float Final => Base * Mul + Add;

    public override string ToString() => $"{GetType().Name.Replace("Component", "")}: {Final}";
}

/// <summary>How buffs change the damage that the hero does to resources.</summary>
[Attribute(1)]
[AttributeType(EAttributeType.ObjectDamage)]
public sealed class ObjectDamageComponent : AAttributeComponent;

/// <summary>Creates the hero's attributes.</summary>
public sealed class AttributeInitializeSystem(AttributeContext context) : IInitializeSystem
{
    public void Initialize()
    {
        var hero = context.CreateEntity();
        hero.IsPlayer = true;
        // The base stays 0, because the damage of the tool in his hand takes its place.
        hero.Add(EAttributeType.ObjectDamage, 0);
    }
}
