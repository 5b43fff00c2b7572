using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using Keepshore.Engine.Assets;
using Keepshore.Game.Data.Config.Sheets;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Config;

/// <remarks>Holds the tables. Beside each is the method that returns it from here.</remarks>
public sealed partial class GameConfig
{
    private readonly Dictionary<Type, DataContainerBase> _tables;
    private readonly RowPlaces _places = new();
    private string? _firstFault;
    private Dictionary<string, FieldInfo>? _replaceable;

    /// <param name="tables">The types of all tables besides this one.</param>
    public GameConfig(AssetStore assets, Log log, IEnumerable<Type> tables)
    {
        Assets = assets;
        Log = log;
        _tables = new Dictionary<Type, DataContainerBase> { [typeof(GameConfig)] = this };
        foreach (var type in tables)
            _tables.Add(type, Make(type));
    }

    public IEnumerable<DataContainerBase> Tables => _tables.Values;

    public IEnumerable<string> RemoteKeys => Replaceable.Keys;

    internal AssetStore Assets { get; }
    internal Log Log { get; }

    /// <summary>The replaceable lists of rows, by their remote keys.</summary>
    private Dictionary<string, FieldInfo> Replaceable => _replaceable ??= _tables.Keys.SelectMany(FieldWriter.FieldsOf)
        .Where(static rows => rows.IsDefined(typeof(RemoteKeyAttribute)))
        .ToDictionary(static rows => rows.GetCustomAttribute<RemoteKeyAttribute>()!.Key);

    /// <summary>Returns what is known about replaceable rows besides their content.</summary>
    public RemoteKeyAttribute Describe(string key) => Replaceable[key].GetCustomAttribute<RemoteKeyAttribute>()!;

    /// <summary>
    /// Returns where a row was read, such as "BuildingsData.csv, line 35, column BuildTime", or "buildings_full_data, row 3" for an external one.
    /// </summary>
    public string PlaceOf(object row, string? column = null) => _places.Of(row, column);

    /// <summary>Returns all rows of this type as they were read, also those that their table has removed since.</summary>
    public IEnumerable<T> RowsRead<T>() => _places.Rows<T>();

    /// <summary>Names what a table leaves out, because it would do harm: the place, then what is wrong.</summary>
    public void Report(object row, string? column, string fault)
    {
        string line = $"{PlaceOf(row, column)}: {fault}";
        _firstFault ??= line;
        Log.Error(line);
    }

    /// <summary>Reads the rows of all tables. Needs no content yet.</summary>
    /// <exception cref="InvalidDataException">A table is missing or unusable. The message names its file.</exception>
    public void ReadTables(ITablePages pages)
    {
        var importer = new SheetImporter(pages, Log, _places);
        foreach (var table in _tables.Values)
            importer.Import(table);
    }

    /// <summary>Derives the data of all tables from their rows, which also fills in the definitions of buildings, characters and the like.</summary>
    /// <exception cref="InvalidDataException">A table can't be used without what it had to leave out. The message names the file, and the place if it is
    /// known.</exception>
    public void ApplyTables()
    {
        foreach (var table in _tables.Values)
        {
            _firstFault = null;
            try
            {
                table.ImportDataComplete();
            }
            catch (Exception e)
            {
                string files = string.Join(" and ", ImportQueue.PagesOf(table).Select(static page => page + ".csv"));
                throw new InvalidDataException(_firstFault is null ? $"{files}: {e.Message}" : $"{_firstFault} (without this, {e.Message})", e);
            }
        }
    }

    /// <summary>Returns what <see cref="ITableCheck"/> finds, once the tables are applied. It can't stop the game, even if it fails itself.</summary>
    public IReadOnlyList<string> FindFaults()
    {
        try
        {
            return Assets.Load<ITableCheck>(ITableCheck.Path)?.FindFaults(this) ?? [];
        }
        catch (Exception e)
        {
            return [$"The check of the tables has failed: {e.Message}"];
        }
    }

    /// <summary>Logs what <see cref="FindFaults"/> returns, with only the first faults of each column.</summary>
    /// <param name="said">Lines of the log. What is wrong with the cells and columns that they name isn't said again.</param>
    public void NameFaults(IReadOnlyCollection<string> said)
    {
        var limit = new FaultLimit(Log.Warning);
        foreach (string fault in FindFaults().Where(fault => !IsSaid(fault, said)))
            limit.Add(ColumnOf(fault), fault);
        limit.End();
    }

    /// <summary>Whether one of these lines names the same cell, or its column. What follows from that would only confuse. Advice hides no fault.</summary>
    public static bool IsSaid(string fault, IReadOnlyCollection<string> lines)
    {
        string cell = PlaceIn(fault), column = ColumnOf(fault);
        return cell.Contains(", column ") && lines.Any(line => (Advice.Is(fault) || !Advice.Is(line)) && PlaceIn(line) is var place
            && (place == cell || place == column || place.StartsWith(cell + ",", StringComparison.Ordinal)));
    }

    /// <summary>Returns the present rows under a remote key, in the form in which <see cref="ReplaceTable"/> takes them.</summary>
    public object GetRows(string key) => Replaceable[key].GetValue(_tables[Replaceable[key].DeclaringType!])!;

    /// <summary>Replaces the rows of a table with external ones until the program ends. If that fails, the old rows stay and the error is logged.</summary>
    public void ReplaceTable(string key, string json)
    {
        var rows = Replaceable[key];
        var table = _tables[rows.DeclaringType!];
        object? before = rows.GetValue(table);
        Action? forget = null;
        try
        {
            object read = Read(key, json, rows.FieldType);
            var rowType = read is IList ? rows.FieldType.GetGenericArguments()[0] : rows.FieldType;
            forget = _places.Keep(rowType, read as IList ?? new[] { read }, $"{key}, row", static index => index + 1);
            rows.SetValue(table, read);
            table.ApplyData();
        }
        catch (Exception e)
        {
            Log.Error($"[{nameof(GameConfig)}] {key} was not replaced: {Explain(e)}");
            forget?.Invoke();
            rows.SetValue(table, before);
            table.ApplyData();
        }
    }

    internal T Table<T>() where T : DataContainerBase => (T)_tables[typeof(T)];

    /// <summary>Creates a table. Its constructor may take this object and the log.</summary>
    private DataContainerBase Make(Type type)
    {
        var constructor = type.GetConstructors()[0];
        return (DataContainerBase)constructor.Invoke([.. constructor.GetParameters()
            .Select(parameter => parameter.ParameterType == typeof(Log) ? (object)Log : this)]);
    }

    /// <summary>Returns the message of an exception, with the row and the column instead of a position in the text.</summary>
    private static string Explain(Exception e) => RowPath().Replace(e.Message, static path
        => $"Row {int.Parse(path.Groups[1].Value, CultureInfo.InvariantCulture) + 1}, column {path.Groups[2].Value}");

    private static string PlaceIn(string fault) => fault.Split(':')[0];

    private static string ColumnOf(string fault) => RowNumber().Replace(PlaceIn(fault), "");

    [GeneratedRegex(@", (line|row) \d+")]
    private static partial Regex RowNumber();

    [GeneratedRegex(@"Path '\[(\d+)\]\.(.+)', line \d+, position \d+")]
    private static partial Regex RowPath();

    /// <summary>Reads external rows. The log names each column that they have in vain.</summary>
    private object Read(string key, string json, Type type)
    {
        var unknown = new HashSet<string>();
        var settings = new JsonSerializerSettings
        {
            DateParseHandling = DateParseHandling.None, NullValueHandling = NullValueHandling.Ignore, MissingMemberHandling = MissingMemberHandling.Error,
            Error = (_, problem) =>
            {
                var (context, column) = (problem.ErrorContext, problem.ErrorContext.Member as string);
                if (column is null || !context.Error.Message.StartsWith("Could not find member", StringComparison.Ordinal))
                    return;
                context.Handled = true;
                if (context.OriginalObject is { } row && unknown.Add(column))
                {
                    Log.Warning($"[{nameof(GameConfig)}] {key} has an unknown column {column}, which is ignored"
                        + Suggestion.For(column, row.GetType().GetMembers().Select(static member => member.Name)));
                }
            },
        };
        return JsonConvert.DeserializeObject(json, type, settings) is { } rows && !(rows is IList list && list.Contains(null))
            ? rows
            : throw new FormatException("the text or a row of it is empty");
    }
}
