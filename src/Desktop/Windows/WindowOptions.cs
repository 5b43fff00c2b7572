namespace Keepshore.Desktop.Windows;

/// <summary>Options of the window, and how the game runs in it.</summary>
/// <param name="Frames">Number of frames after which the window closes; 0 for no limit.</param>
/// <param name="IsScripted">Whether the game runs without focus and with a fixed time per frame, so that all runs are alike.</param>
/// <param name="IsFast">Whether to draw only the frames of screenshots, and a few others.</param>
/// <param name="ShotsFolder">Folder for screenshots; empty for none.</param>
/// <param name="HasSmoothEdges">Whether to use antialiasing if there is a graphics card.</param>
/// <param name="Icon">File with the window's icon, a square picture; empty for none.</param>
/// <param name="FitsScreen">Whether the window opens smaller where the screen has no room for it.</param>
public sealed record WindowOptions(
    string Title, int Width = 1280, int Height = 720, int Frames = 0, bool IsScripted = false, string ShotsFolder = "", bool IsFast = false,
    bool HasSmoothEdges = true, string Icon = "", bool FitsScreen = false);
