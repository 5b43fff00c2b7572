namespace Keepshore.Game.Ui.Localization;

/// <summary>Keeps the texts of registered views in the player's language.</summary>
public interface ILocalizationSetter
{
    /// <summary>Registers a view that outlives the level.</summary>
    void InitLocalizableProject(UiView view);

    void InitLocalizable(UiView view);

    void Remove(UiView view);

    /// <summary>Removes the views of the level.</summary>
    void Clear();
}

/// <inheritdoc cref="ILocalizationSetter"/>
public sealed class LocalizationSetter(ILocalizationProvider provider, LevelSwitch levels, Lifetime lifetime) : ILocalizationSetter, IInitializable
{
    private readonly List<UiView> _localizedObjects = [];
    private readonly List<UiView> _localizedProjectObjects = [];

    public void Initialize()
    {
        levels.Unloaded.Subscribe(_ => Clear()).TiedTo(lifetime);
        provider.OnChangeLanguage.Subscribe(_ => UpdateTexts()).TiedTo(lifetime);
    }

    public void InitLocalizableProject(UiView view) => Add(view, _localizedProjectObjects);

    public void InitLocalizable(UiView view) => Add(view, _localizedObjects);

    public void Remove(UiView view)
    {
        _localizedObjects.Remove(view);
        _localizedProjectObjects.Remove(view);
    }

    public void Clear() => _localizedObjects.Clear();

    private void Add(UiView view, List<UiView> views)
    {
        if (views.Contains(view) || view.LocalizationFields is not { Count: > 0 } labels)
            return;
        views.Add(view);
        provider.Write(labels);
    }

    private void UpdateTexts()
    {
        _localizedObjects.RemoveAll(static view => view.IsGone);
        foreach (var view in _localizedObjects)
            provider.Write(view.LocalizationFields);
        foreach (var view in _localizedProjectObjects)
            provider.Write(view.LocalizationFields);
    }
}

/// <summary>Keeps the labels on and below its object in the player's language. For objects outside of all registered views.</summary>
public sealed class LocalizationHelper : Component
{
    public void Construct(ILocalizationProvider localizationProvider)
    {
        localizationProvider.OnChangeLanguage.Subscribe(_ => localizationProvider.Write(Object.FindLocalized())).TiedTo(this);
        localizationProvider.Write(Object.FindLocalized());
    }
}

/// <summary>Finds labels and writes their texts, and fits names into sentences.</summary>
internal static class LocalizationExtensions
{
    /// <summary>Returns the labels on an object and below it that have a key.</summary>
    public static IReadOnlyList<Label> FindLocalized(this SceneObject root)
        => root.FindAll<Label>(alsoInactive: true).FindAll(static label => label.Key.Length > 0);

    public static void Write(this ILocalizationProvider provider, IReadOnlyList<Label> labels)
    {
        foreach (var label in labels)
            label.Text = provider.Get(label.Key);
    }

    /// <summary>Returns the name of a thing for the middle of a sentence. Only German begins it with a capital letter there.</summary>
    public static string GetInside(this ILocalizationProvider provider, string key)
        => provider.GetCurrentLanguage() == "German" ? provider.Get(key) : provider.Get(key).ToLowerInvariant();

    /// <summary>Returns the text of a wait: in hours and minutes, or, in the last hour, as a countdown.</summary>
    public static string GetWait(this ILocalizationProvider provider, TimeSpan left)
        => left.TotalHours >= 1 ? provider.GetTime(left).TrimStart() : TimeUtils.ToHmsString(left);
}
