using Keepshore.Engine.Canvases;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Game.Ui.Localization;

/// <summary>Keeps the words of all views in the player's language.</summary>
public interface ILocalizationSetter
{
    /// <summary>For views that outlive a level.</summary>
    void InitLocalizableProject(UiView view);

    void InitLocalizable(UiView view);

    void Remove(UiView view);

    /// <summary>Forgets the views of the level.</summary>
    void Clear();
}

/// <inheritdoc cref="ILocalizationSetter"/>
public sealed class LocalizationSetter(ILocalizationProvider provider, Levels levels, Lifetime lifetime) : ILocalizationSetter, IInitializable
{
    private readonly List<UiView> _localizedObjects = [];
    private readonly List<UiView> _localizedProjectObjects = [];

    public void Initialize()
    {
        levels.Unloaded.Subscribe(_ => Clear()).TiedTo(lifetime);
        provider.OnChangeLanguage.Subscribe(_ => ChangeLocalization()).TiedTo(lifetime);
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
        if (view.LocalizationFields.Count == 0 || views.Contains(view))
            return;
        views.Add(view);
        provider.Write(view.LocalizationFields);
    }

    private void ChangeLocalization()
    {
        _localizedObjects.RemoveAll(static view => view.IsGone);
        foreach (var view in _localizedObjects)
            provider.Write(view.LocalizationFields);
        foreach (var view in _localizedProjectObjects)
            provider.Write(view.LocalizationFields);
    }
}

/// <summary>A label and the key of its words.</summary>
public sealed record LocalizationItem(Label TextField, string Key);

/// <summary>Keeps labels in the player's language that belong to no window.</summary>
public sealed class LocalizationHelper(IReadOnlyList<LocalizationItem> localizationFields) : Component
{
    public void Construct(ILocalizationProvider localizationProvider)
    {
        localizationProvider.OnChangeLanguage.Subscribe(_ => localizationProvider.Write(localizationFields)).TiedTo(this);
        localizationProvider.Write(localizationFields);
    }
}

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
