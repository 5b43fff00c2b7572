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

    /// <summary>Called after the whole world and all canvases are drawn, to draw over them in screen coordinates.</summary>
    void DrawOnScreen()
    {
    }
}
