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
