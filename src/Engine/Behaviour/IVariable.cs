namespace Keepshore.Engine.Behaviour;

/// <summary>A variable of any type, as the blackboard keeps it.</summary>
internal interface IVariable
{
    bool IsSet { get; }
}
