namespace Keepshore.Engine.Behaviour;

/// <summary>A condition that asks a method.</summary>
internal sealed class Question(Func<bool> test) : Condition
{
    protected override bool Test() => test();
}
