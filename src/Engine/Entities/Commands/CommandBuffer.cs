namespace Keepshore.Engine.Entities.Commands;

/// <inheritdoc cref="ICommandBuffer"/>
public class CommandBuffer : ICommandBuffer
{
    private readonly Dictionary<Type, object> _queues = [];

    public void Add<TCommand>(TCommand command) where TCommand : struct => QueueOf<TCommand>().Add(command);

    public void TakeAll<TCommand>(List<TCommand> into) where TCommand : struct
    {
        var queue = QueueOf<TCommand>();
        into.AddRange(queue);
        queue.Clear();
    }

    private List<TCommand> QueueOf<TCommand>() => (List<TCommand>)_queues.GetOrAdd(typeof(TCommand), static _ => new List<TCommand>());
}

/// <summary>Stores commands until their system runs.</summary>
public interface ICommandBuffer
{
    void Add<TCommand>(TCommand command) where TCommand : struct;

    /// <summary>Moves the waiting commands of this type to a list, in order.</summary>
    void TakeAll<TCommand>(List<TCommand> into) where TCommand : struct;
}
