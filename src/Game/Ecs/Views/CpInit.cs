using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Views;

/// <summary>One feature of a placed object: its switch and its values, which the component shares.</summary>
public sealed class CpInit<TComponent, TValue> : ICpInit
    where TComponent : EpComponent<TValue>, new() where TValue : class, new()
{
    public bool enabled;
    public TValue values = new();

    public int Index => GameLookup<TComponent>.Index;

    public bool Enabled => enabled;

    public object Value => values;

    public void Initialize(Entity entity)
    {
        var component = entity.Create<TComponent>(Index);
        component.Values = values;
        entity.Add(Index, component);
    }

    public void Subscribe(Entity entity) => (values as ICpViewHolder)?.View?.Subscribe(entity);
}
