using System.Numerics;
using Keepshore.Desktop.Canvases;
using Keepshore.Desktop.Worlds;
using Keepshore.Engine.Display;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Timing;
using R3;
using Raylib_cs;

namespace Keepshore.Desktop.Windows;

/// <summary>Runs the game in its window.</summary>
public sealed class GameWindow : IDisposable
{
    /// <summary>Interval, in frames, at which a fast script draws even without a screenshot, so that its window stays responsive.</summary>
    private const int FastDrawInterval = 60;

    /// <summary>Number of frames at the start that execute steps even without the focus. In these, the people of the town take their places.</summary>
    private const int SettlingFrames = 4;

    /// <summary>Frames per second without the focus. The picture stands still then, and other programs need the processor.</summary>
    private const int PausedFrameRate = 10;

    private readonly GameLoop _loop;
    private readonly WindowOptions _options;
    private readonly StepTimer _stepTimer;
    private readonly WorldRenderer _world;
    private readonly PictureBooth _pictures;
    private readonly CanvasRenderer _canvases;
    private readonly Subject<bool> _focus = new();
    private readonly List<IWindowPart> _parts = [];
    private volatile bool _isClosing;
    private bool _hadFocus = true;
    private int _frameRate;

    /// <param name="fonts">The fonts with which the loop measures text.</param>
    public GameWindow(GameLoop loop, NativeWindow window, Fonts fonts)
    {
        (_loop, _options) = (loop, window.Options);
        window.Log.AttachTo(loop.Log);
        loop.Screen.Graphics = window.Graphics;
        _stepTimer = new StepTimer(_options.IsScripted);
        _world = new WorldRenderer(loop, window.Programs, window.Shadows);
        _pictures = new PictureBooth(loop.Scene, _world);
        _canvases = new CanvasRenderer(loop, fonts, window.Skia, _pictures);
        Shots = new Shots(_options.ShotsFolder);
    }

    public Shots Shots { get; }

    /// <summary>Emits false when the window loses the focus, and true when it gets it back. The game is paused in between. A script needs no focus.</summary>
    public Observable<bool> Focus => _focus;

    /// <summary>Number of frames so far, including those that a fast script doesn't draw, but not those of a minimized window.</summary>
    public int Frame { get; private set; }

    /// <summary>Size of the drawing area in pixels.</summary>
    public Vector2 Size => new(Math.Max(1, Raylib.GetRenderWidth()), Math.Max(1, Raylib.GetRenderHeight()));

    /// <summary>Whether <see cref="Close"/> was called.</summary>
    public bool IsClosing => _isClosing;

    /// <summary>Whether <see cref="Close"/> was called, the player has closed the window, or the requested number of frames is over.</summary>
    public bool IsClosed => _isClosing || Raylib.WindowShouldClose() || (_options.Frames > 0 && Frame >= _options.Frames);

    /// <summary>Adds a part. In each frame, parts are called in the order in which they were added.</summary>
    public void Add(IWindowPart part) => _parts.Add(part);

    /// <summary>Closes it after the current frame. May be called from any thread.</summary>
    public void Close() => _isClosing = true;

    public void Run()
    {
        while (!IsClosed)
            DrawFrame();
    }

    /// <summary>Executes the steps that are due and draws a frame. In a minimized window and in most frames of a fast script, nothing is drawn.</summary>
    public void DrawFrame()
    {
        _loop.Screen.Size = Size;
        _loop.Screen.Density = Math.Max(1, Raylib.GetWindowScaleDPI().Y);
        bool isRunning = UpdateFocus() || (Frame < SettlingFrames && !Raylib.IsWindowMinimized());
        UpdateFrameRate(isRunning ? _loop.Quality.FrameRate : PausedFrameRate);
        if (isRunning)
            RunSteps();
        else
            _stepTimer.Skip();
        if (_loop.Cameras.View.Size != _loop.Screen.Size)
            _loop.Cameras.FitToWindow();
        if (Raylib.IsWindowMinimized())
        {
            // Events still have to be read, but there is nothing to draw on.
            Raylib.PollInputEvents();
            Raylib.WaitTime(Clock.StepLength);
            return;
        }
        if (Frame + 1 == _options.Frames)
            Shots.Take("end");
        if (_options.IsFast && !Shots.HasPending && Frame % FastDrawInterval != 0)
        {
            Frame++;
            return;
        }
        Draw();
    }

    public void Dispose()
    {
        _canvases.Dispose();
        _pictures.Dispose();
        _world.Dispose();
        _focus.Dispose();
    }

    private void RunSteps()
    {
        foreach (var part in _parts)
            Guard(part, static (part, _) => part.Read());
        int steps = _stepTimer.CountSteps();
        _loop.Input.Frame.Interval = steps * Clock.StepLength;
        for (int left = steps; left > 0; left--)
            _loop.Step();
    }

    /// <summary>Draws the world and the canvases, from back to front.</summary>
    private void Draw()
    {
        Raylib.BeginDrawing();
        Guard(_world, static (world, _) => world.Prepare());
        Guard(_canvases, static (canvases, _) => canvases.Prepare());
        foreach (var part in _parts)
            Guard(part, static (part, _) => part.Prepare());
        Guard(_world, static (world, view) => world.Draw(view));
        DrawState.Blended(_loop.Cameras.View);
        Guard(_canvases, static (canvases, view) => canvases.DrawInWorld(view));
        Guard(_world, static (world, view) => world.DrawRings(view));
        Guard(_world, static (world, view) => world.DrawOpened(view));
        DrawState.Blended(_loop.Cameras.View);
        Guard(_canvases, static (canvases, view) => canvases.DrawInFront(view));
        // Goods fly over the panels, but not over a window that the player reads.
        bool isWindowOpen = _loop.Canvases.Presses.Back.IsAnythingOpen;
        if (isWindowOpen)
            Guard(_world, static (world, view) => world.DrawOverlay(view));
        Guard(_canvases, static (canvases, _) => canvases.DrawOnScreen());
        foreach (var part in _parts)
            Guard(part, static (part, _) => part.DrawOnScreen());
        if (!isWindowOpen)
            Guard(_world, static (world, view) => world.DrawOverlay(view));
        Frame++;
        Guard(Shots, static (shots, _) => shots.Write());
        Raylib.EndDrawing();
    }

    private void UpdateFrameRate(int frameRate)
    {
        if (_options.IsScripted || _frameRate == frameRate)
            return;
        _frameRate = frameRate;
        Raylib.SetTargetFPS(frameRate);
    }

    /// <summary>Reports a change of the focus. Returns whether the window has it, as it always does for a script.</summary>
    private bool UpdateFocus()
    {
        bool hasFocus = _options.IsScripted || (Raylib.IsWindowFocused() && !Raylib.IsWindowMinimized());
        if (hasFocus != _hadFocus)
        {
            _hadFocus = hasFocus;
            _focus.OnNext(hasFocus);
        }
        return hasFocus;
    }

    private void Guard<T>(T part, Action<T, View> call) where T : class
    {
        try
        {
            call(part, _loop.Cameras.View);
        }
        catch (Exception e)
        {
            _loop.Log.Exception(part, e);
        }
        DrawState.Flat(Size);
    }
}
