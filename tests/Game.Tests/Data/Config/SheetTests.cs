/*
 * Checks how the text of a table page becomes typed rows, from splitting a line and parsing a cell
 * up to a whole import. The import tests share one path: an inline page goes through SheetImporter
 * into the list field with the matching PageName, while a subscription to the log collects the
 * messages. Where rows are compared, the messages are compared as a complete list too, so an
 * additional or reordered message fails the test like a wrong row. Faults in a cell or line are
 * logged and the import goes on, but a page without usable rows or column names makes it throw.
 */
using System.Globalization;
using Keepshore.Engine.Logging;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config.Sheets;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Data.Config;

public sealed class SheetTests
{
    /// <summary>A line that ends with a quote has one additional cell: the raw text after its last comma.</summary>
    [Theory]
    [InlineData("a,b,c", "a|b|c")]
    [InlineData("a,,c", "a||c")]
    [InlineData("", "")]
    [InlineData("\"x,y\",z", "x,y|z")]
    [InlineData("a,\"b\"", "a|b|\"b\"")]
    [InlineData("\"say \"\"hi\"\"\",2", "say hi|2")]
    public void ALineIsSplitIntoCells(string line, string cells) => Assert.Equal(cells.Split('|'), Utilities.Split(line));

    /// <summary>
    /// The type of the expected value selects the parser, so 0 and 0f test different rules: an
    /// empty cell is a valid 0 for a whole number, but an error for a float. A comma counts as a
    /// decimal point, which makes "1,5" 1.5. An enum is accepted by its number or by its name in
    /// any case.
    /// </summary>
    [Theory]
    [InlineData("text", "text", false)]
    [InlineData(" -12 ", -12, false)]
    [InlineData("", 0, false)]
    [InlineData("1.5", 0, true)]
    [InlineData("99999999999", 0, true)]
    [InlineData("1,5", 1.5f, false)]
    [InlineData("2e1", 20f, false)]
    [InlineData("", 0f, true)]
    [InlineData("NaN", 0f, true)]
    [InlineData("Yes", true, false)]
    [InlineData("no", false, false)]
    [InlineData("1", false, true)]
    [InlineData("squad", EFriendHelpMode.Squad, false)]
    [InlineData("1", EFriendHelpMode.Anyone, false)]
    public void ACellIsParsedAsTheTypeOfItsField(string text, object expected, bool isError)
    {
        Assert.Equal(expected, Utilities.Parse(text, expected.GetType(), out bool error));
        // With an error the result is still the plain value of the type, such as 0 or false, and
        // not null.
        Assert.Equal(isError, error);
    }

    [Fact]
    public void APageFillsTheFieldsNamedByItsColumns()
    {
        var log = new Log();
        var messages = new List<string>();
        log.Entries.Subscribe(entry => messages.Add(entry.Text));
        var shelf = new Shelf();
        var importer = new SheetImporter(new Pages(("shelf", "id,,Name,Cuont,Count\r\n1,x,Sword,red,3\n,y,Shield,blue,2\n2,,\"Bow\"\n3,,Axe,,few\n"),
            ("free", "Name,Count\nOne,1\n\nThree,3\n,\n")), log, new RowPlaces());

        // None of the faults in these two pages may throw. Bow lacks its Count cell and Axe has an
        // unreadable one, and both rows stay with a Count of 0.
        importer.Import(shelf);

        // A page with an id column skips lines without an id. On other pages an empty line is a row.
        Assert.Equal(["Sword 3", "Bow 0", "Axe 0"], shelf.Things.Select(thing => $"{thing.Name} {thing.Count}"));
        // The last line of the page, a lone comma, is no row and brings no message, while the
        // empty line between two rows is kept and reported.
        Assert.Equal(["One", "", "Three"], shelf.Others.Select(thing => thing.Name));
        Assert.Equal(["shelf.csv, line 4 has 3 cells instead of 5",
            "shelf.csv, line 5, column Count: Error at parsing 'few' to Integer. Write a whole number, such as 12",
            "free.csv, line 3 is empty. Remove it"], messages);
    }

    /// <summary>Spreadsheet programs save the same table in many forms.</summary>
    [Theory]
    [InlineData("\uFEFFName;Weight;Count;;\r\n Sword ;1,5;3;;\r\n\"Bow;arrow\";0,5;;;\r\n;;;;\r\n;;;;\r\n", "Sword 1.5 3|Bow;arrow 0.5 0")]
    [InlineData("Name\tWeight\tCount\nSword\t1.5\t3\nBow\t0,5\t\n", "Sword 1.5 3|Bow 0.5 0")]
    [InlineData("My things,,\nName,Weight,Count\nSword,1.5,3", "Sword 1.5 3",
        "line 1: the names of the columns belong here, but stand in line 2. What is above them is left out")]
    [InlineData("Name,Weight,Count,Count\nSword,1.5,3,4", "Sword 1.5 3", "line 1: there are several columns Count, of which only the first counts")]
    [InlineData("Name,Remarks,Weight,Count,Remarks,,To do,Ask\nSword,sharp,1.5,3,old,,,Anna\nBow,,0.5,0", "Sword 1.5 3|Bow 0.5 0")]
    [InlineData("Name,Weight,Count\nSword,1.5,3,sharp", "Sword 1.5 3",
        "line 2 has 4 cells instead of 3. Unless these are remarks, a comma is too many (advice)")]
    [InlineData("Name,Wieght,Count\nSword,1.5,3", "Sword 0 3", "line 1: there is an unknown column Wieght, which is ignored; did you mean Weight?")]
    [InlineData("Name,Count\nSword,3", "Sword 0 3", "column Weight: the table has no such column")]
    [InlineData("Name,Weight,Count\nSw\uFFFDrd,1.5,3", " 1.5 3", "line 2, column Name: 'Sw\uFFFDrd' has letters that can't be read. Save the table as UTF-8")]
    [InlineData("Name,Weight,Count\nSword,1.5,3\nName,Weight,Count\nBow,0.5,0", "Sword 1.5 3|Bow 0.5 0",
        "line 3 has the names of the columns again. Remove it")]
    [InlineData("Name,Weight,Count\nSword,2.000,3", "Sword 2 3",
        "line 2, column Weight: '2.000' counts as 2. For a thousand times as much, write 2000 (advice)")]
    [InlineData("Name,Weight,Count\nSword,1.5,\"3,000\"", "Sword 1.5 0", "line 2, column Count: Error at parsing '3,000' to Integer. Write 3000")]
    [InlineData("Name,Weight,Count\nSword\",1.5,3", "Sword 1.5 3", "line 2: a quotation mark is missing or too many. A cell can't have several lines either")]
    public void APageIsReadInTheFormInWhichAnyProgramSavesIt(string text, string rows, string? fault = null)
    {
        var log = new Log();
        var messages = new List<string>();
        log.Entries.Subscribe(entry => messages.Add(entry.Text));
        var chest = new Chest();
        new SheetImporter(new Pages(("chest", text)), log, new RowPlaces()).Import(chest);
        // The invariant culture prints 1.5 with a point even on a machine whose own setting is a
        // decimal comma.
        Assert.Equal(rows.Split('|'), chest.Goods.Select(good => string.Create(CultureInfo.InvariantCulture, $"{good.Name} {good.Weight} {good.Count}")));
        // A case without a fault demands silence, so remarks columns, other separators and empty
        // lines at the end must not be logged at all.
        Assert.Equal(fault is null ? [] : [$"chest.csv, {fault}"], messages);
    }

    [Fact]
    public void OneMistakeInAWholeColumnIsNamedOnlyAFewTimes()
    {
        var log = new Log();
        var messages = new List<string>();
        log.Entries.Subscribe(entry => messages.Add(entry.Text));
        string text = "Name,Weight,Count\n" + string.Concat(Enumerable.Repeat("Sword,3 kg,1\n", 40)) + "Bow,1,few\n";
        new SheetImporter(new Pages(("chest", text)), log, new RowPlaces()).Import(new Chest());
        Assert.Equal(7, messages.Count);
        Assert.Contains("chest.csv, line 42, column Count: Error at parsing 'few' to Integer. Write a whole number, such as 12", messages);
        Assert.Equal("chest.csv, column Weight: the same in further lines: 35", messages[^1]);
    }

    /// <summary>If the page of the missions counted as an empty table, the game would set the player's story back to the beginning and save that.</summary>
    [Theory]
    [InlineData("other", "id,Name\n1,Sword")]
    [InlineData("shelf", "")]
    [InlineData("shelf", "Name,Count\n,\n")]
    [InlineData("shelf", "Sword,3\nBow,4")]
    public void AMissingOrEmptyPageStopsTheImport(string page, string text)
        => Assert.Throws<InvalidDataException>(() => new SheetImporter(new Pages((page, text)), new Log(), new RowPlaces()).Import(new Shelf()));

    public sealed class Shelf : DataContainerBase
    {
        /// <summary>
        /// The name has no extension here, but messages add ".csv" to it.
        /// </summary>
        [PageName("shelf")]
        public List<Thing> Things = [];

        [PageName("free")]
        public List<Thing> Others = [];
    }

    public sealed class Chest : DataContainerBase
    {
        [PageName("chest")]
        public List<Good> Goods = [];
    }

    /// <summary>
    /// A field without a column is reported: a page with only Name and Count brings a message about
    /// Weight. A new field here therefore changes the expected messages of the tests that import a
    /// Chest.
    /// </summary>
    public sealed class Good
    {
        public string Name = "";
        public float Weight;
        public int Count;
    }

    /// <summary>
    /// There is no field for the id column of the page "shelf", and that isn't reported. The id
    /// only decides whether a line counts as a row.
    /// </summary>
    public sealed class Thing
    {
        public string Name = "";
        public int Count;
    }
}
