namespace Keepshore;

/// <summary>Reads which language the player's machine speaks.</summary>
internal static class SystemLanguage
{
    private static readonly Dictionary<string, string> Names = new()
    {
        ["de"] = "German",
        ["fr"] = "French",
        ["es"] = "Spanish",
        ["uk"] = "Ukrainian",
    };

    /// <summary>Its English name; English where the game does not know it.</summary>
    public static string Name
    {
        get
        {
            string code = ((string[])["LC_ALL", "LC_MESSAGES", "LANG"]).Select(Environment.GetEnvironmentVariable).FirstOrDefault(static value => value?.Length > 1) ?? "en";
            return Names.GetValueOrDefault(code[..2], "English");
        }
    }
}
