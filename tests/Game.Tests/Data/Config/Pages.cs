using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Tests.Data.Config;

/// <summary>Table pages that a test writes inline.</summary>
internal sealed class Pages(params (string Name, string Text)[] pages) : ITablePages
{
    public string? Read(string page) => Array.Find(pages, each => each.Name == page).Text;
}
