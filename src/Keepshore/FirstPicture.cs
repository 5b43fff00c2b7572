using System.Numerics;
using Keepshore.Content.Models.Goods;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows;
using Keepshore.Content.Windows.Kit;
using Keepshore.Desktop.Canvases;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Atmospheres;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore;

/// <summary>
/// The loading screen until the game can draw. It has its own loop, because the game starts on another thread. Behind the picture it draws one object of
/// each kind that the game shows, so that the graphics driver prepares its programs for them before the first frame of the game.
/// </summary>
internal sealed class FirstPicture
{
    private readonly Fonts _fonts = new();
    private readonly GameLoop _loop;
    private readonly Task<StillScreen> _picture;

    /// <param name="size">Size of the window in pixels.</param>
    public FirstPicture(Vector2 size)
    {
        _loop = new GameLoop(ruler: _fonts);
        var loop = new GameLoop(ruler: _fonts);
        _picture = Task.Run(() => Paint(loop, size));
    }

    /// <summary>Also receives the messages of the window library until the game has its own window.</summary>
    public Log Log => _loop.Log;

    /// <returns>The picture of the loading screen, which belongs to the caller.</returns>
    public StillScreen Draw(NativeWindow native)
    {
        var screen = _loop.Scene.Add(new SceneObject("Screen", new Canvas(), Rect.Filling()));
        screen.Add(IconPlate.Make(Rect.At(.5f, .5f, 200, 60), Icons.Star, "1"));
        screen.Add(IconPlate.Make(Rect.At(.5f, .3f, 200, 60), SymbolBook.Gear, "1"));
        _loop.Scene.Add(WorldSigns.Upright("Sign", 200, 60, lift: 0)).Add(IconPlate.Make(Rect.Filling(), SymbolBook.Gear, "1"));
        _loop.Scene.Add(new SceneObject("Shadow", new Atmosphere(), new Model(Pieces.Star) { CastsShadow = true }));
        _loop.Scene.Add(new SceneObject("Star", new Model(Pieces.Star) { Outline = Colour.White }, new BlobShadow(1), new Gauge(1, Colour.White)));
        _loop.Scene.Add(new SceneObject("Wall", new Model(Pieces.Star) { Opacity = .5f }, new Opening(1, height: 1)));

        using var window = new GameWindow(_loop, native, _fonts);
        var picture = _picture.GetAwaiter().GetResult();
        window.Add(picture);
        var size = window.Size;
        window.DrawFrame();
        // Linux reports the size of a fitted window only after a frame, and the picture would stay cut off.
        if (window.Size != size)
            window.DrawFrame();
        _fonts.Dispose();
        return picture;
    }

    private StillScreen Paint(GameLoop loop, Vector2 size)
    {
        loop.Screen.Size = size;
        loop.Scene.Add(new SceneObject("Picture", new Canvas(), Rect.Filling())).Add(LoadingViews.MakePicture(hasHint: false));
        return new StillScreen(loop, _fonts);
    }
}
