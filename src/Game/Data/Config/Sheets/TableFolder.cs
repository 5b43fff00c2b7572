namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>Reads the pages from the files of a folder.</summary>
public sealed class TableFolder(string path) : ITablePages
{
    /// <summary>The folder that comes with the game.</summary>
    public static TableFolder Shipped => new(Path.Combine(AppContext.BaseDirectory, "content", "tables"));

    public string? Read(string page)
    {
        string file = Path.Combine(path, page + ".csv");
        try
        {
            return File.Exists(file) ? File.ReadAllText(file) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new InvalidDataException($"{page}.csv can't be read: {e.Message}", e);
        }
    }
}
