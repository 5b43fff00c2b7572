namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>Where the pages of the tables lie.</summary>
public interface ITablePages
{
    /// <summary>The page as comma-separated text, or none.</summary>
    string? Read(string page);
}
