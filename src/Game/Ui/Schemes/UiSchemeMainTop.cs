/*
 * Fills the top edge of the main screen: Initialize adds three presenters, for the player's
 * resources, for opening the settings and for the castle's progress, in that order.
 */
using Keepshore.Engine.Composition;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Ui.Settings;

namespace Keepshore.Game.Ui.Schemes;

/// <summary>The top edge of the main screen.</summary>
public sealed class UiSchemeMainTop(IServices services) : UiSchemeBuilder(services)
{
    public override void Initialize()
    {
        AddPresenter<UiPlayerResourcesViewPresenter>();
        AddPresenter<UiSettingsOpenViewPresenter>();
        AddPresenter<UiCastleProgressViewPresenter>();
    }
}
