namespace Keepshore.Engine.Entities;

/// <summary>One kind of change that a collector gathers.</summary>
public readonly record struct Trigger<TEntity>(Matcher<TEntity> Matcher, Change Change) where TEntity : Entity;
