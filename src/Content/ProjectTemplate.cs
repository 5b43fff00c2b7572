/*
 * Puts together one tree of objects and returns the ProjectObjects at its root, which refers to
 * the views, the notice canvas and the music source. The lambda makes these parts first, hands
 * them over and then hangs the same instances in the tree, so a new visible part needs both steps.
 */
using Keepshore.Content.Windows;
using Keepshore.Engine.Sounds;
using Keepshore.Game.Services;

namespace Keepshore.Content;

/// <summary>Builds the objects that last for the whole run: loading screens, adverts, notices and music.</summary>
public static class ProjectTemplate
{
    /// <summary>
    /// A higher order lies on top: adverts are under the loading covers, and notices are over both.
    /// </summary>
    private const int AdvertOrder = 800, CoverOrder = 900, NoticeOrder = 1000;

    public static readonly Template<ProjectObjects> Template = new("Project", static () =>
    {
        var loading = LoadingViews.MakeView();
        var clouds = LoadingViews.MakeClouds();
        var (postcard, note) = (AdvertLooks.MakePostcard(), AdvertLooks.MakeNote());
        var notices = new Canvas { Order = NoticeOrder };
        var music = new SoundSource();
        var project = new SceneObject("", new ProjectObjects
        {
            uiLoadingView = loading,
            uiLoadingClouds = clouds,
            canvasModalUi = notices,
            uiNotificationOk = NoticeWindow.Template,
            uiAdvertCard = postcard,
            uiAdvertCorner = note,
            musicAudioSource = music,
        });
        // Behind the windows of the level.
        project.Add(note.Object);
        var adverts = project.Add(new SceneObject("Adverts", Rect.Filling(), new Canvas { Order = AdvertOrder }));
        adverts.Add(postcard.Object);
        var covers = project.Add(new SceneObject("Covers", Rect.Filling(), new Canvas { Order = CoverOrder }));
        covers.Add(loading.Object);
        covers.Add(clouds.Object);
        // This is the canvas that canvasModalUi refers to, so what is put there lies above adverts
        // and covers.
        project.Add(new SceneObject("Notices", Rect.Filling(), notices));
        project.Add(new SceneObject("Music", music));
        return project.Require<ProjectObjects>();
    });
}
