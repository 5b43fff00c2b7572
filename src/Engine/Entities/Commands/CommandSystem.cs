using Keepshore.Engine.Entities.Systems;

namespace Keepshore.Engine.Entities.Commands;

/// <summary>Executes the commands of one type in the order in which they were added. Commands added meanwhile wait for the next step.</summary>
public abstract class CommandSystem<TCommand>(ICommandBuffer buffer) : IUpdateSystem where TCommand : struct
{
    private readonly List<TCommand> _commands = [];

    public void Update()
    {
        buffer.TakeAll(_commands);
        try
        {
            foreach (var command in _commands)
                Execute(command);
        }
        finally
        {
            _commands.Clear();
        }
    }

    protected abstract void Execute(TCommand command);
}
