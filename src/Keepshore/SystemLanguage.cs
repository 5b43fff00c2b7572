using System.Runtime.InteropServices;
using System.Text;

namespace Keepshore;

/// <summary>Finds the language of the player's system. The runtime has no culture data here, so each system is asked in its own way.</summary>
internal static class SystemLanguage
{
    private const string AppleCore = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    private static readonly Dictionary<string, string> Names = new()
    {
        ["de"] = "German",
        ["fr"] = "French",
        ["es"] = "Spanish",
        ["uk"] = "Ukrainian",
    };

    /// <summary>English name of the language; English if the game doesn't have it.</summary>
    public static string Name
    {
        get
        {
            string code = OperatingSystem.IsWindows() ? OfWindows() : OperatingSystem.IsMacOS() ? OfMac() : OfEnvironment();
            return code.Length < 2 ? "English" : Names.GetValueOrDefault(code[..2], "English");
        }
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
