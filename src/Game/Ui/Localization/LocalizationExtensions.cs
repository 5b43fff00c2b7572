namespace Keepshore.Game.Ui.Localization;

/// <summary>Puts words on labels.</summary>
internal static class LocalizationExtensions
{
    /// <summary>Gives each label its words.</summary>
    public static void Write(this ILocalizationProvider provider, IReadOnlyList<LocalizationItem> items)
    {
        foreach (var (label, key) in items)
        {
            if (key.Length > 0)
                label.Text = provider.Get(key);
        }
    }
}
