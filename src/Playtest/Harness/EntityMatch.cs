using Keepshore.Engine.Entities;
using Keepshore.Game.Ecs;

namespace Keepshore.Playtest.Harness;

/// <summary>A condition for all entities of one kind.</summary>
public interface IEntityMatchCase<in T>
{
    bool Match(T[] entities);
}

/// <summary>Expected number of entities, and a condition for each of them.</summary>
public sealed class EntityMatchCase<T> : IEntityMatchCase<T> where T : Entity
{
    private string _conditionName = "";

    /// <summary>Why the latest check failed; null if it succeeded.</summary>
    private string? _notMatchCase;
    private Func<int, bool>? _countCondition;
    private Func<T, bool>? _entityMatchCondition;

    public bool Match(T[] entities)
    {
        _notMatchCase = _entityMatchCondition is { } fits && !Array.TrueForAll(entities, entity => fits(entity)) ? "Unexpected entity match case"
            : _countCondition?.Invoke(entities.Length) == false ? $"Unexpected count case, actual count: {entities.Length}"
            : null;
        return _notMatchCase is null;
    }

    /// <summary>Describes the result of the latest check.</summary>
    public override string ToString() => $"{_conditionName} : {_notMatchCase ?? "Success"}";

    /// <summary>Builds a case and waits until it matches.</summary>
    public sealed class Builder(ScriptedPlayer player)
    {
        private readonly EntityMatchCase<T> _entityMatchCase = new();
        private float _timeoutS = 2;

        public Builder SetConditionName(string name)
        {
            _entityMatchCase._conditionName = name;
            return this;
        }

        public Builder SetCount(int count) => SetCount(actual => actual == count);

        public Builder SetCount(Func<int, bool> countCondition)
        {
            _entityMatchCase._countCondition = countCondition;
            return this;
        }

        public Builder SetEntityMatch(Func<T, bool> match)
        {
            _entityMatchCase._entityMatchCondition = match;
            return this;
        }

        /// <param name="timeoutS">Zero checks once without waiting.</param>
        public Builder SetTimeout(float timeoutS)
        {
            _timeoutS = timeoutS;
            return this;
        }

        /// <exception cref="ScriptException">The entities don't match.</exception>
        public void Build()
        {
            var match = new EntityMatch<T>(_entityMatchCase);
            if (_timeoutS != 0)
                player.WaitFor(match, _timeoutS);
            else if (!match.Satisfied())
                throw new ScriptException($"[{nameof(EntityMatchCase<>)}] Failed: {match}");
        }
    }
}

/// <summary>Holds when the level's entities of one kind match a case.</summary>
public sealed class EntityMatch<T>(IEntityMatchCase<T> matchCase) : ICondition where T : Entity
{
    public bool Satisfied()
    {
        var context = Contexts.SharedInstance.AllContexts.OfType<Context<T>>().FirstOrDefault()
            ?? throw new ScriptException($"[{nameof(EntityMatch<>)}] Cannot find context for entity {typeof(T).Name}");
        var entities = new List<T>();
        foreach (var entity in context)
            entities.Add(entity);
        return matchCase.Match([.. entities]);
    }

    public override string ToString() => $"{nameof(EntityMatch<>)}({matchCase})";
}
