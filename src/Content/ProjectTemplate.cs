using Keepshore.Content.Windows;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Sounds;
using Keepshore.Game.Shell.Composition;

namespace Keepshore.Content;

/// <summary>Builds what stands in every scene: the covers of a journey, the canvas of notices, the music.</summary>
public static class ProjectTemplate
{
    private const int CoverOrder = 900, NoticeOrder = 1000;

    public static readonly Template<ProjectObjects> Template = new("Project", static () =>
    {
        var loading = LoadingScreens.MakeView();
        var clouds = LoadingScreens.MakeClouds();
        var notices = new Canvas { Order = NoticeOrder };
        var music = new SoundSource();
        var project = new SceneObject("", new ProjectObjects
        {
            uiLoadingView = loading,
            uiLoadingClouds = clouds,
            canvasModalUi = notices,
            uiNotificationOk = NoticeWindow.Template,
            musicAudioSource = music,
        });
        var covers = project.Add(new SceneObject("Covers", Rect.Filling(), new Canvas { Order = CoverOrder }));
        covers.Add(loading.Object);
        covers.Add(clouds.Object);
        project.Add(new SceneObject("Notices", Rect.Filling(), notices));
        project.Add(new SceneObject("Music", music));
        return project.Require<ProjectObjects>();
    });
}
