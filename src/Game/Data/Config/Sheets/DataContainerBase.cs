namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>A table: its rows as a designer writes them, and the data derived from them.</summary>
public abstract class DataContainerBase
{
    /// <summary>Derives the data from the rows. Called after external rows have replaced them, and by default after the import.</summary>
    public virtual void ApplyData()
    {
    }

    /// <summary>Called after the rows were read from their pages.</summary>
    public virtual void ImportDataComplete() => ApplyData();
}

/// <summary>The page from which a list of rows is read.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PageNameAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>Name of the page's file, which is also the name in messages.</summary>
    public string File { get; } = name + ".csv";
}

/// <summary>The key under which external settings may replace the rows.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RemoteKeyAttribute(string key, string? label = null) : Attribute
{
    public string Key => key;

    /// <summary>Name of the rows in the log and of their exported file, such as SkinsData for skins_data.</summary>
    public string Label { get; } = label ?? string.Concat(key.Split('_').Select(static word => char.ToUpperInvariant(word[0]) + word[1..]));

    /// <summary>Whether the rows only change what others describe, so that they are never needed.</summary>
    public bool IsChange { get; set; }
}
