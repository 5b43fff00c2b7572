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
        Apply(view);
    }

    private void ChangeLocalization()
    {
        _localizedObjects.RemoveAll(static view => view.IsGone);
        foreach (var view in _localizedObjects)
            Apply(view);
        foreach (var view in _localizedProjectObjects)
            Apply(view);
    }

    private void Apply(UiView view)
    {
        foreach (var (label, key) in view.LocalizationFields)
        {
            if (key.Length > 0)
                label.Text = provider.Get(key);
        }
    }
}
