using System.Runtime.InteropServices;
using System.Text;

namespace Keepshore;

/// <summary>Finds the language of the player's system. The runtime has no culture data here, so each system is asked in its own way.</summary>
internal static class SystemLanguage
{
    private const string AppleCore = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    private static readonly Dictionary<string, string> Names = new()
    {
        ["af"] = "Afrikaans", ["ar"] = "Arabic", ["be"] = "Belarusian", ["bg"] = "Bulgarian", ["ca"] = "Catalan",
        ["cs"] = "Czech", ["da"] = "Danish", ["de"] = "German", ["el"] = "Greek", ["en"] = "English",
        ["es"] = "Spanish", ["et"] = "Estonian", ["eu"] = "Basque", ["fi"] = "Finnish", ["fo"] = "Faroese",
        ["fr"] = "French", ["he"] = "Hebrew", ["hi"] = "Hindi", ["hr"] = "SerboCroatian", ["hu"] = "Hungarian",
        ["id"] = "Indonesian", ["is"] = "Icelandic", ["it"] = "Italian", ["ja"] = "Japanese", ["ko"] = "Korean",
        ["lt"] = "Lithuanian", ["lv"] = "Latvian", ["nb"] = "Norwegian", ["nl"] = "Dutch", ["nn"] = "Norwegian",
        ["no"] = "Norwegian", ["pl"] = "Polish", ["pt"] = "Portuguese", ["ro"] = "Romanian", ["ru"] = "Russian",
        ["sk"] = "Slovak", ["sl"] = "Slovenian", ["sr"] = "SerboCroatian", ["sv"] = "Swedish", ["th"] = "Thai",
        ["tr"] = "Turkish", ["uk"] = "Ukrainian", ["vi"] = "Vietnamese",
    };

    /// <summary>Parts of the codes of regions that write traditional Chinese.</summary>
    private static readonly string[] TraditionalChinese = ["hant", "tw", "hk", "mo"];

    /// <summary>English name of the language; English if it is unknown. The game checks whether it has it.</summary>
    public static string Name
    {
        get
        {
            string code = OperatingSystem.IsWindows() ? OfWindows() : OperatingSystem.IsMacOS() ? OfMac() : OfEnvironment();
            return NameOf(code);
        }
    }

    /// <param name="code">Code of a language and perhaps its region, such as "de_AT.UTF-8" or "zh-Hant-TW".</param>
    internal static string NameOf(string code)
    {
        string[] parts = code.ToLowerInvariant().Split('-', '_', '.', '@');
        return parts[0] != "zh" ? Names.GetValueOrDefault(parts[0], "English")
            : parts.Intersect(TraditionalChinese).Any() ? "ChineseTraditional" : "ChineseSimplified";
    }

    private static string OfEnvironment()
        => ((string[])["LC_ALL", "LC_MESSAGES", "LANG"]).Select(Environment.GetEnvironmentVariable).FirstOrDefault(static value => value?.Length > 1) ?? "";

    private static string OfWindows()
    {
        // The maximum length of a language's name on Windows, with its final zero.
        char[] name = new char[85];
        int length = LCIDToLocaleName(GetUserDefaultUILanguage(), name, name.Length, 0);
        return new string(name, 0, Math.Max(0, length - 1));
    }

    private static string OfMac()
    {
        const uint Utf8 = 0x08000100;
        nint languages = CFLocaleCopyPreferredLanguages();
        byte[] name = new byte[32];
        bool isRead = languages != 0 && CFArrayGetCount(languages) > 0
            && CFStringGetCString(CFArrayGetValueAtIndex(languages, 0), name, name.Length, Utf8) != 0;
        if (languages != 0)
            CFRelease(languages);
        return isRead ? Encoding.UTF8.GetString(name).TrimEnd('\0') : "";
    }

    [DllImport("kernel32")]
    private static extern ushort GetUserDefaultUILanguage();

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    private static extern int LCIDToLocaleName(uint locale, [Out] char[] name, int size, uint flags);

    [DllImport(AppleCore)]
    private static extern nint CFLocaleCopyPreferredLanguages();

    [DllImport(AppleCore)]
    private static extern nint CFArrayGetCount(nint array);

    [DllImport(AppleCore)]
    private static extern nint CFArrayGetValueAtIndex(nint array, nint index);

    [DllImport(AppleCore)]
    private static extern byte CFStringGetCString(nint text, [Out] byte[] buffer, nint size, uint encoding);

    [DllImport(AppleCore)]
    private static extern void CFRelease(nint item);
}
