using Keepshore.Engine.Display;

namespace Keepshore.Desktop.Windows;

/// <summary>A part of the program with work in each frame. The window catches the exceptions of every call and resets the drawing state after it.</summary>
public interface IWindowPart
{
    /// <summary>Called before the frame's steps, to pass input to the game.</summary>
    void Read()
    {
    }

    /// <summary>Called after the steps and before anything is drawn on the screen, to update textures and sounds.</summary>
    void Prepare()
    {
    }

    /// <summary>Called after the solids of the world are drawn. They hide whatever is behind them.</summary>
    void DrawInWorld(View view)
    {
    }

    /// <summary>Called after the transparent solids are drawn, for what nothing in the world may hide or tint.</summary>
    void DrawInFront(View view)
    {
    }

    /// <summary>Called after the whole world is drawn, to draw in screen coordinates.</summary>
    void DrawOnScreen()
    {
    }
}
