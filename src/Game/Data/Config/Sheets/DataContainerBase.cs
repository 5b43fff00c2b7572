namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>A table of the game: the rows as a designer writes them, and what is derived from them.</summary>
public abstract class DataContainerBase
{
    /// <summary>Derives everything anew, after the rows were replaced.</summary>
    public virtual void ApplyData()
    {
    }

    /// <summary>Called when the rows were read from their pages.</summary>
    public virtual void ImportDataComplete() => ApplyData();
}

/// <summary>The page from which a table's list is read.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PageNameAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>The key under which a text from outside may replace rows.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RemoteKeyAttribute(string key) : Attribute
{
    public string Key => key;
}
