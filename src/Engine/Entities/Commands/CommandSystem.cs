using Keepshore.Engine.Entities.Systems;

namespace Keepshore.Engine.Entities.Commands;

/// <summary>
/// Executes the commands of one type in the order in which they were added. Commands added meanwhile, and those after a failed one, wait for the next
/// step.
/// </summary>
public abstract class CommandSystem<TCommand>(ICommandBuffer buffer) : IUpdateSystem where TCommand : struct
{
    private readonly List<TCommand> _commands = [];

    public void Update()
    {
        buffer.TakeAll(_commands);
        int count = 0;
        try
        {
            while (count < _commands.Count)
                Execute(_commands[count++]);
        }
        finally
        {
            _commands.RemoveRange(0, count);
        }
    }

    protected abstract void Execute(TCommand command);
}
