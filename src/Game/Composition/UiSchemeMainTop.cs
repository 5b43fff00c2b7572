using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Composition;

/// <summary>The main panels as a group that can be shown, hidden and locked together. Nothing uses it at present.</summary>
public sealed class UiSchemeMainTop(IServices services) : UiSchemeBuilder(services)
{
    public override void Initialize()
    {
        AddPresenter<UiPlayerResourcesViewPresenter>();
        AddPresenter<UiSettingsOpenViewPresenter>();
        AddPresenter<UiCastleProgressViewPresenter>();
        AddPresenter<UiOfferResourcesButtonViewPresenter>();
    }
}
