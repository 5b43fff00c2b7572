using Keepshore.Engine.Entities.Systems;

namespace Keepshore.Engine.Entities.Commands;

/// <summary>Carries out the commands of one type in the order in which they were given; what they cause waits for the next step.</summary>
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
