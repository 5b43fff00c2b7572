using System.Reflection;

namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>Where the tables are shared: the host of the spreadsheets, and the place of each page by the name of its file.</summary>
public sealed record Spreadsheets
{
    public string Host = "";
    public Dictionary<string, SharedPage> Pages = [];

    /// <summary>Whether all pages of a table have a place.</summary>
    public bool Has(DataContainerBase table)
        => ImportQueue.PagesOf(table).All(page => Pages.GetValueOrDefault(page) is { DocumentID.Length: > 0, PageID.Length: > 0 });
}

/// <summary>The ids in the address of a page: of the document, and of the page in it.</summary>
public sealed record SharedPage(string DocumentID, string PageID);

/// <summary>Fills the lists of one table from a shared spreadsheet, one after the other.</summary>
public sealed class ImportQueue(DataContainerBase container, Spreadsheets sheets, HttpClient client, SheetImporter importer, Log log)
{
    private const string URLFormat = "{0}/spreadsheets/d/{1}/export?format=csv&id={1}&gid={2}";

    /// <summary>Number of steps of a list: download, headers, rows.</summary>
    private const int StepsPerList = 3;

    private readonly Dictionary<string, string> _pages = [];
    private int _steps;

    /// <summary>The texts of the pages, by the names of their files.</summary>
    public IReadOnlyDictionary<string, string> Pages => _pages;

    /// <summary>What the queue is doing.</summary>
    public string Output { get; private set; } = "";

    /// <summary>From 0 to 1.</summary>
    public float Progress => (float)_steps / (StepsPerList * ListsOf(container).Count);

    /// <summary>Called after each change of <see cref="Output"/>.</summary>
    public Action? OnOutputChanged { get; init; }

    public static IReadOnlyList<FieldInfo> ListsOf(DataContainerBase container)
        => [.. FieldWriter.FieldsOf(container.GetType()).Where(static field => field.IsDefined(typeof(PageNameAttribute)))];

    /// <summary>Returns the names of the pages of a table.</summary>
    public static IEnumerable<string> PagesOf(DataContainerBase container)
        => ListsOf(container).Select(static list => list.GetCustomAttribute<PageNameAttribute>()!.Name);

    /// <summary>Fills all lists. Returns false after an error in the log, or when it is aborted.</summary>
    public async Task<bool> Run(CancellationToken abort)
    {
        foreach (var list in ListsOf(container))
        {
            if (abort.IsCancellationRequested || !await PopulateList(list, abort))
                return false;
        }
        return true;
    }

    private async Task<bool> PopulateList(FieldInfo list, CancellationToken abort)
    {
        string name = list.GetCustomAttribute<PageNameAttribute>()!.Name;
        Report($"Downloading page '{name}'...", 0);
        if (await Download(name, sheets.Pages[name], abort) is not { } text)
            return false;
        Report("Analysing headers...", 1);
        try
        {
            importer.Fill(container, list, text);
        }
        catch (InvalidDataException e)
        {
            log.Error(e.Message);
            return false;
        }
        Report($"Populating list of defs '{list.Name}'<{list.FieldType.GetGenericArguments()[0].Name}>...", 1);
        _pages[name] = text;
        _steps++;
        return true;
    }

    private async Task<string?> Download(string name, SharedPage page, CancellationToken abort)
    {
        string address = string.Format(null, URLFormat, sheets.Host.TrimEnd('/'), Uri.EscapeDataString(page.DocumentID), Uri.EscapeDataString(page.PageID));
        try
        {
            string text = await client.GetStringAsync(address, abort);
            if (text.Length > 0 && !text.TrimStart().StartsWith('<'))
                return text.ReplaceLineEndings("\n").TrimEnd('\n') + "\n";
            log.Error($"{name} is no table. Share the document with everybody who has the link");
        }
        catch (OperationCanceledException) when (abort.IsCancellationRequested)
        {
        }
        catch (Exception e) when (e is HttpRequestException or IOException or InvalidOperationException or UriFormatException or OperationCanceledException)
        {
            log.Error($"Bad URL '{address}'");
            log.Error($"{name} was not read: {e.Message}"
                + (e is HttpRequestException { StatusCode: not null } ? " Check its two ids, and share the document with everybody who has the link" : ""));
        }
        return null;
    }

    private void Report(string output, int steps)
    {
        _steps += steps;
        Output = output;
        OnOutputChanged?.Invoke();
    }
}
