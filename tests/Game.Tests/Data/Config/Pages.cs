using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Tests.Data.Config;

/// <summary>Table pages written in a test.</summary>
internal sealed class Pages(params (string Name, string Text)[] pages) : ITablePages
{
    public string? Read(string page) => Array.Find(pages, each => each.Name == page).Text;
}
