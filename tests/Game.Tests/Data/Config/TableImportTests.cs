using System.Collections.Concurrent;
using System.Net;
using System.Text;
using Keepshore.Game.Data.Config.Sheets;
using Xunit;

namespace Keepshore.Game.Tests.Data.Config;

/// <summary>Imports tables from a real server on this machine into a copy of the shipped ones.</summary>
public sealed class TableImportTests : IDisposable
{
    private const string Page = "CurrenciesData";

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly SheetServer _server = new();

    private static CancellationToken Stop => TestContext.Current.CancellationToken;

    public TableImportTests()
    {
        foreach (string file in Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "content", "tables")))
            File.Copy(file, Path.Combine(_folder, Path.GetFileName(file)));
        foreach (string page in (string[])[Page, "ItemsData", "ItemsUpgradeData"])
            _server.Answers[page] = Read(page);
    }

    public void Dispose()
    {
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task APageReplacesItsFile()
    {
        string before = Read(Page);
        _server.Answers[Page] = before.ReplaceLineEndings("\r\n").TrimEnd();
        Write(Page, before.Split('\n')[0] + "\n");

        Assert.True(await Import(Page, _server.Address, Stop));
        Assert.Equal(before, Read(Page));
        Assert.Equal([$"/spreadsheets/d/doc/export?format=csv&id=doc&gid={Page}"], _server.Requests);
    }

    /// <summary>The new name of a list of loot is in two pages, so neither could be replaced before the other.</summary>
    [Fact]
    public async Task PagesThatNeedEachOtherAreReplacedTogether()
    {
        const string Loot = "LootCollectionsData", Days = "DailyRewardsData";
        foreach (string page in (string[])[Loot, Days, "IslandsData", "IapData", "DailyMissionsData"])
            _server.Answers[page] = Read(page).Replace("LootTools", "LootNew");
        Assert.True(await Import("", _server.Address, Stop));
        Assert.Contains("LootNew", Read(Loot));
        Assert.Contains("LootNew", Read(Days));

        // One of them alone has a name that the other one lacks.
        _server.Answers[Loot] = Read(Loot).Replace("LootNew", "LootTools");
        Assert.False(await Import(Loot, _server.Address, Stop));
        Assert.Contains("LootNew", Read(Loot));
    }

    /// <summary>A fault that the files have already, in another line, is no reason to refuse new pages.</summary>
    [Fact]
    public async Task OnlyNewFaultsKeepAPageOut()
    {
        string wrong = Read(Page).Replace("\nWood,", "\nWodo,");
        Write(Page, wrong);
        _server.Answers[Page] = wrong.Replace("\nGem,0,", "\nGem,1,");
        Assert.True(await Import(Page, _server.Address, Stop));
        Assert.Equal(_server.Answers[Page], Read(Page));
        _server.Answers[Page] = wrong.Replace("\nStone,", "\nStoen,");
        Assert.False(await Import(Page, _server.Address, Stop));
        Assert.Equal(wrong.Replace("\nGem,0,", "\nGem,1,"), Read(Page));
    }

    /// <summary>Columns with remarks and advice keep no page out. The terminal names both what is new and what a designer should look at.</summary>
    [Fact]
    public async Task OnlyTheNewLinesAndAdviceAreNamed()
    {
        string[] lines = Read("ItemsUpgradeData").TrimEnd('\n').Split('\n');
        string[] changed = [lines[0] + ",Remarks", lines[1] + ",cheap", .. lines[2..].Select(static line => line + ",")];
        _server.Answers["ItemsData"] = Read("ItemsData");
        Write("ItemsUpgradeData", string.Join('\n', changed) + "\n");
        changed[4] = "4,70,0,";
        _server.Answers["ItemsUpgradeData"] = string.Join('\n', changed) + "\n";
        using var output = new StringWriter { NewLine = "\n" };
        Assert.True(await Import("ItemsData", _server.Address, Stop, output));
        Assert.Equal(["ItemsUpgradeData.csv, line 5, column Currency1_Value: 70 is not above the 180 of line 4 (advice)",
            "Replaced ItemsUpgradeData.csv, new lines: 5"], output.ToString().Split('\r')[^1].TrimEnd('\n').Split('\n'));
    }

    /// <summary>A cell that can't be read would also count as empty, which it isn't.</summary>
    [Fact]
    public async Task AFaultyCellIsNamedOnce()
    {
        const string Buildings = "BuildingsData";
        _server.Answers[Buildings] = Read(Buildings).Replace("BuildingMilitia,2,RegularCoins,1200,", "BuildingMilitia,2,RegularCoins,\"1,200\",");
        using var output = new StringWriter();
        Assert.False(await Import(Buildings, _server.Address, Stop, output));
        Assert.Single(output.ToString().Split('\n'), static line => line.Contains("column PriceValue1"));
    }

    [Fact]
    public async Task CellsThatCantBeReadAreNotCalledEmpty()
    {
        const string Buildings = "BuildingsData";
        _server.Answers[Buildings] = Read(Buildings).Replace(",RegularCoins,", ",RegularCoins,x");
        using var output = new StringWriter();
        Assert.False(await Import(Buildings, _server.Address, Stop, output));
        Assert.Contains("column PriceValue1: the same in further lines", output.ToString());
        Assert.DoesNotContain("the cell is empty", output.ToString());
    }

    /// <summary>The names of the two columns begin with the same letters. A cell that can't be read counts as empty as well.</summary>
    /// <param name="known">The cell as it is in the files.</param>
    [Theory]
    [InlineData("GameData", "BuildingQuarry,1,,", "BuildingQuarry,one,,", "BuildingQuarry,1,,", "Nowhere,one,,")]
    [InlineData("BuildingsData", "Militia,2,RegularCoins,1200", "Militia,2,RegularCoins,12oo", "Militia,3,RegularCoins,2900", "Militia,3,RegularCoins,")]
    public async Task AKnownFaultHidesNoNewOne(string page, string good, string known, string alsoGood, string wrong)
    {
        string sound = Read(page);
        Write(page, sound.Replace(good, known));
        _server.Answers[page] = sound.Replace(alsoGood, wrong);
        Assert.False(await Import(page, _server.Address, Stop));
    }

    [Theory]
    [InlineData("404")]
    [InlineData("cut")]
    [InlineData("<html>Log in</html>")]
    [InlineData("")]
    [InlineData("CurrencyID,BasePrice\n")]
    [InlineData("CurrencyID,BasePrize\nWood,1\n")]
    [InlineData("CurrencyID,BasePrice\nWood,much\n")]
    public async Task AFaultyPageChangesNothing(string answer)
    {
        string before = Read(Page);
        _server.Answers[Page] = answer;
        Assert.False(await Import(Page, _server.Address, Stop));
        Assert.Equal(before, Read(Page));
    }

    /// <summary>A page without an end would fill the memory, and the system would end the program.</summary>
    [Fact]
    public async Task AHugePageIsRefused()
    {
        _server.Answers[Page] = Read(Page) + new string('\n', 1 << 25);
        Assert.False(await Import(Page, _server.Address, Stop));
    }

    [Fact]
    public async Task AnUnknownHostChangesNothing()
    {
        string before = Read(Page);
        Assert.False(await Import(Page, "http://127.0.0.1:1", Stop));
        Assert.False(await Import(Page, "no address", Stop));
        Assert.Equal(before, Read(Page));
    }

    /// <summary>The two pages of the gear belong together, so neither is replaced alone.</summary>
    [Fact]
    public async Task AnAbortBetweenTwoPagesReplacesNeither()
    {
        string before = Read("ItemsData");
        _server.Answers["ItemsData"] = before.Split('\n')[0] + "\n";
        using var abort = new CancellationTokenSource();
        _server.Answered += _ => abort.Cancel();
        Assert.False(await Import("ItemsData", _server.Address, abort.Token));
        Assert.Equal(before, Read("ItemsData"));
    }

    /// <summary>The check of the new tables takes a second or two.</summary>
    [Fact]
    public async Task AnAbortDuringTheCheckReplacesNothing()
    {
        string before = Read(Page);
        _server.Answers[Page] = before.Replace("\nGem,0,", "\nGem,1,");
        using var abort = new CancellationTokenSource();
        using var output = new Terminal(line =>
        {
            if (line.Contains("Populating"))
                abort.Cancel();
        });
        Assert.False(await Import(Page, _server.Address, abort.Token, output));
        Assert.Equal(before, Read(Page));
        Assert.Contains("Aborted", output.ToString());
    }

    /// <summary>The disk refuses the second of the two files.</summary>
    [Fact]
    public async Task AFailedWriteReplacesNothing()
    {
        string before = Read("ItemsData");
        foreach (string page in (string[])["ItemsData", "ItemsUpgradeData"])
            _server.Answers[page] = Read(page).TrimEnd('\n') + ",\n";
        using var output = new StringWriter();
        using (File.Create(Path.Combine(_folder, "ItemsUpgradeData.csv.tmp")))
            await Assert.ThrowsAsync<IOException>(() => Import("ItemsData", _server.Address, Stop, output));
        Assert.Equal(before, Read("ItemsData"));
        Assert.DoesNotContain("Replaced", output.ToString());
    }

    /// <summary>The game can't read one of the other tables, so it can't check the new one either.</summary>
    [Fact]
    public async Task AnUnusableTableHidesNoNewFault()
    {
        Write("ItemsData", "Nothing\n");
        string before = Read(Page);
        _server.Answers[Page] = before.Replace("\nWood,", "\nWodo,");
        Assert.False(await Import(Page, _server.Address, Stop));
        Assert.Equal(before, Read(Page));
    }

    private Task<bool> Import(string page, string host, CancellationToken abort, TextWriter? output = null) => new TableImport(_folder, new Spreadsheets
    {
        Host = host,
        Pages = _server.Answers.Keys.ToDictionary(name => name, name => new SharedPage("doc", name)),
    }, output ?? TextWriter.Null).Run(page, abort);

    private string Read(string page) => File.ReadAllText(Path.Combine(_folder, page + ".csv"));

    private void Write(string page, string text) => File.WriteAllText(Path.Combine(_folder, page + ".csv"), text);

    /// <summary>Reports each text as it is written.</summary>
    private sealed class Terminal(Action<string> report) : StringWriter
    {
        public override void Write(string? value)
        {
            base.Write(value);
            report(value ?? "");
        }
    }

    /// <summary>Shares pages whose ids are their names.</summary>
    private sealed class SheetServer : LocalServer
    {
        public event Action<string>? Answered;

        public ConcurrentDictionary<string, string> Answers { get; } = [];
        public ConcurrentQueue<string> Requests { get; } = [];

        protected override async Task Answer(HttpListenerRequest request, HttpListenerResponse response)
        {
            Requests.Enqueue(request.RawUrl!);
            string page = request.QueryString["gid"]!;
            if (Answers[page] == "404")
                response.StatusCode = 404;
            byte[] answer = Encoding.UTF8.GetBytes(Answers[page]);
            response.ContentLength64 = answer.Length + (Answers[page] == "cut" ? 9 : 0);
            await response.OutputStream.WriteAsync(answer);
            if (Answers[page] == "cut")
                response.Abort();
            else
                response.Close();
            Answered?.Invoke(page);
        }
    }
}
