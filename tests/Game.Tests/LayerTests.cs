using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Xunit;

namespace Keepshore.Game.Tests;

public sealed partial class LayerTests
{
    /// <summary>Folders of the game that know no feature. Each may use those before it.</summary>
    private static readonly string[] Base = ["Platform", "Visuals", "Ui", "Ecs"];

    /// <summary>Folders that no feature knows. Each may use those before it.</summary>
    private static readonly string[] Top = ["Debug", "Composition"];

    [Fact]
    public void NoFolderUsesALayerAboveItsOwn()
    {
        string game = Path.GetFullPath("../../src/Game", Path.GetDirectoryName(PathOfThisFile())!);
        var upwards = from folder in Directory.EnumerateDirectories(game).Select(static path => Path.GetFileName(path))
                      where folder is not ("bin" or "obj")
                      from file in Directory.EnumerateFiles(Path.Combine(game, folder), "*.cs", SearchOption.AllDirectories)
                      from Match used in UsedFolder().Matches(File.ReadAllText(file))
                      where LayerOf(used.Groups[1].Value) > LayerOf(folder)
                      select $"{Path.GetRelativePath(game, file)} uses {used.Groups[1].Value}";
        Assert.Empty(upwards);
    }

    private static int LayerOf(string folder)
        => Array.IndexOf(Base, folder) is >= 0 and var place ? place : Base.Length + 1 + Array.IndexOf(Top, folder);

    private static string PathOfThisFile([CallerFilePath] string path = "") => path;

    [GeneratedRegex(@"^using Keepshore\.Game\.(\w+)", RegexOptions.Multiline)]
    private static partial Regex UsedFolder();
}
