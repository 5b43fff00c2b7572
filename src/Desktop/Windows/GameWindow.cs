using System.Numerics;
using Keepshore.Desktop.Canvases;
using Keepshore.Desktop.Worlds;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Loop;
using R3;
using Raylib_cs;

namespace Keepshore.Desktop.Windows;

/// <summary>What happens in the window, frame by frame: each runs the steps that are due, then draws once.</summary>
public sealed class GameWindow : IDisposable
{
    /// <summary>Of so many frames a fast script draws one, which keeps its window alive.</summary>
    private const int FastFrames = 60;

    private readonly GameLoop _loop;
    private readonly WindowOptions _options;
    private readonly Pace _pace;
    private readonly Subject<bool> _focus = new();
    private readonly List<IWindowPart> _parts = [];
    private volatile bool _isClosing;
    private bool _hadFocus = true;
    private int _frameRate;

    public GameWindow(GameLoop loop, NativeWindow window)
    {
        (_loop, _options) = (loop, window.Options);
        window.Log.TellTo(loop.Log);
        _pace = new Pace(_options.IsScripted);
        World = new WorldRenderer(loop, window.Programs);
        Skia = window.Skia;
        Pictures = new PictureBooth(loop.Scene, World);
        Shots = new Shots(_options.Shots);
    }

    public WorldRenderer World { get; }

    public PictureBooth Pictures { get; }

    internal SharedContext Skia { get; }

    public Shots Shots { get; }

    /// <summary>False when the player turns to another window: the game stands still until he is back.</summary>
    public Observable<bool> Focus => _focus;

    /// <summary>How many frames were drawn.</summary>
    public int Frame { get; private set; }

    /// <summary>Size of the picture in pixels.</summary>
    public Vector2 Size => new(Math.Max(1, Raylib.GetRenderWidth()), Math.Max(1, Raylib.GetRenderHeight()));

    /// <summary>Somebody has asked for its end.</summary>
    public bool IsClosing => _isClosing;

    /// <summary>The player has closed the window, or the frames asked for are drawn.</summary>
    public bool IsClosed => _isClosing || Raylib.WindowShouldClose() || (_options.Frames > 0 && Frame >= _options.Frames);

    /// <summary>Parts have their turns in the order in which they were added.</summary>
    public void Add(IWindowPart part) => _parts.Add(part);

    public void ToggleFullScreen() => Raylib.ToggleBorderlessWindowed();

    /// <summary>Ends it after the running frame. May be called from any thread.</summary>
    public void Close() => _isClosing = true;

    /// <summary>Until the window is closed.</summary>
    public void Run()
    {
        while (!IsClosed)
            DrawFrame();
    }

    /// <summary>One frame, with the steps that it owes.</summary>
    public void DrawFrame()
    {
        (_loop.Screen.Size, _loop.Screen.Density) = (Size, Math.Max(1, Raylib.GetWindowScaleDPI().Y));
        KeepFrameRate();
        if (IsPlaying())
        {
            foreach (var part in _parts)
                Guard(part, static (part, _) => part.Read());
            for (int left = _pace.StepsOfThisFrame(); left > 0; left--)
                _loop.Step();
        }
        else
        {
            _pace.Skip();
        }
        if (Raylib.IsWindowMinimized())
        {
            // Events still come, but there is nothing to draw on.
            Raylib.PollInputEvents();
            Raylib.WaitTime(Clock.StepLength);
            return;
        }
        if (_options.IsFast && !Shots.AreWanted && Frame % FastFrames != 0)
        {
            Frame++;
            return;
        }
        Raylib.BeginDrawing();
        Guard(World, static (world, _) => world.Prepare());
        foreach (var part in _parts)
            Guard(part, static (part, _) => part.Prepare());
        Guard(World, static (world, view) => world.Draw(view));
        foreach (var part in _parts)
        {
            DrawState.Blended(_loop.Cameras.View);
            Guard(part, static (part, view) => part.DrawInWorld(view));
        }
        Guard(World, static (world, view) => world.DrawFaded(view));
        foreach (var part in _parts)
            Guard(part, static (part, _) => part.DrawOnScreen());
        Guard(World, static (world, view) => world.DrawOverlay(view));
        Frame++;
        if (Frame == _options.Frames)
            Shots.Take("end");
        Guard(Shots, static (shots, _) => shots.Write());
        Raylib.EndDrawing();
    }

    public void Dispose()
    {
        Pictures.Dispose();
        World.Dispose();
        _focus.Dispose();
    }

    private void KeepFrameRate()
    {
        if (_options.IsScripted || _frameRate == _loop.Quality.FrameRate)
            return;
        _frameRate = _loop.Quality.FrameRate;
        Raylib.SetTargetFPS(_frameRate);
    }

    private bool IsPlaying()
    {
        bool hasFocus = _options.IsScripted || (Raylib.IsWindowFocused() && !Raylib.IsWindowMinimized());
        if (hasFocus != _hadFocus)
        {
            _hadFocus = hasFocus;
            _focus.OnNext(hasFocus);
        }
        return hasFocus;
    }

    private void Guard<T>(T part, Action<T, View> turn) where T : class
    {
        try
        {
            turn(part, _loop.Cameras.View);
        }
        catch (Exception e)
        {
            _loop.Log.Exception(part, e);
        }
        DrawState.Flat(Size);
    }
}
