namespace Keepshore.Desktop.Windows;

/// <param name="Frames">Ends after so many frames; 0 plays until the window is closed.</param>
/// <param name="IsScripted">Plays on without focus, each frame for the same stretch of game time, so that runs are alike.</param>
/// <param name="IsFast">Draws only what becomes a picture, and now and then a frame between.</param>
/// <param name="Shots">The folder for pictures, none when empty.</param>
/// <param name="HasSmoothEdges">Wherever a graphics card draws.</param>
public sealed record WindowOptions(string Title, int Width = 1280, int Height = 720, int Frames = 0, bool IsScripted = false, string Shots = "", bool IsFast = false, bool HasSmoothEdges = true);
