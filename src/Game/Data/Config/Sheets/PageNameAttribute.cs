namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>The page from which a table's list is read.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PageNameAttribute(string name) : Attribute
{
    public string Name => name;
}
