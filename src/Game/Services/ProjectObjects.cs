using Keepshore.Engine.Sounds;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Services;

/// <summary>The objects that last for the whole run, and the template of notices.</summary>
public sealed class ProjectObjects : Component
{
    /// <summary>Path of the template in the asset store.</summary>
    public const string Path = "Templates/Project";

    public required UiLoadingView uiLoadingView;
    public required UiLoadingClouds uiLoadingClouds;
    public required Canvas canvasModalUi;
    public required Template<UiNotificationOk> uiNotificationOk;
    public required UiAdvertCard uiAdvertCard;
    public required UiAdvertCard uiAdvertCorner;
    public required SoundSource musicAudioSource;
}
