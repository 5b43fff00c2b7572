using Keepshore.Engine.Cameras;

namespace Keepshore.Desktop.Windows;

/// <summary>What has a turn in each frame. The window guards every call and puts the drawing state right after it.</summary>
public interface IWindowPart
{
    /// <summary>Before the frame's steps: what devices report is handed to the game.</summary>
    void Read()
    {
    }

    /// <summary>After the steps, before anything reaches the screen: textures are drawn now.</summary>
    void Prepare()
    {
    }

    /// <summary>Over the solids of the world, which hide what lies behind them.</summary>
    void DrawInWorld(View view)
    {
    }

    /// <summary>Over the whole world, flat on the screen.</summary>
    void DrawOnScreen()
    {
    }
}
