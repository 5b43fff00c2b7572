using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Upgrades;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Progression;

/// <summary>Tells the player what unlocks a feature.</summary>
public sealed class FeatureLocks(IFeatureUnlockController features, IBuildingsProvider buildings, ILocalizationProvider words)
{
    /// <returns>The building and the level that unlock the feature; an empty text if it is already unlocked, or on a journey, where that building doesn't
    /// exist.</returns>
    public string Describe(EFeatureUnlockType feature)
        => !features.IsFeatureActive(feature) && features.GetFeatureUnlock(feature) is { } unlock
            && buildings.GetBuildingViewById(unlock.ReqBuilding) is not null
            ? words.GetName(new RequiredBuildingData(unlock.ReqBuilding, unlock.ReqBuildingLv), buildings)
            : "";

    /// <summary>Locks or unlocks the tab of a feature. A locked one says what opens it.</summary>
    public void Write(ToggleState tab, EFeatureUnlockType feature)
    {
        tab.SetLockedState(!features.IsFeatureActive(feature));
        tab.TextLocked?.Text = Describe(feature);
    }
}
