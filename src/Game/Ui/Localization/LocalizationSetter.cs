using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Game.Ui.Localization;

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
