namespace Keepshore.Game.Battle;

/// <summary>Says which attribute of the hero a component holds.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AttributeTypeAttribute(EAttributeType value) : Attribute
{
    public EAttributeType Value => value;
}
