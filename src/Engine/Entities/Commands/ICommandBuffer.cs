namespace Keepshore.Engine.Entities.Commands;

/// <summary>Takes commands that a system carries out in its turn.</summary>
public interface ICommandBuffer
{
    void Add<TCommand>(TCommand command) where TCommand : struct;

    /// <summary>Fills a list with the waiting commands of this type, in order, and forgets them.</summary>
    void TakeAll<TCommand>(List<TCommand> into) where TCommand : struct;
}
