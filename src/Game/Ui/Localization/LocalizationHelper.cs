using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Game.Ui.Localization;

/// <summary>Keeps labels in the player's language that belong to no window.</summary>
public sealed class LocalizationHelper(IReadOnlyList<LocalizationItem> localizationFields) : Component
{
    public void Construct(ILocalizationProvider localizationProvider)
    {
        localizationProvider.OnChangeLanguage.Subscribe(_ => localizationProvider.Write(localizationFields)).TiedTo(this);
        localizationProvider.Write(localizationFields);
    }
}
