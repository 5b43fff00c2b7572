/*
 * Builds a root object with an EventSystemKeeper and, below it, a canvas that holds the loading
 * picture.
 */
using Keepshore.Content.Windows;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Content.Levels;

/// <summary>The first picture, before anything else is known.</summary>
public sealed class LoadingScene : ILevel
{
    public SceneObject Make()
    {
        var scene = new SceneObject("Loading", new EventSystemKeeper());
        // Add returns the added child, so the picture goes into the canvas.
        scene.Add(new SceneObject("Canvas", new Canvas(), Rect.Filling())).Add(LoadingScreens.MakePicture());
        return scene;
    }
}
