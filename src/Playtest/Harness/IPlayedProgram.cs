using Keepshore.Engine.Loop;
using Keepshore.Engine.Storage;
using Keepshore.Engine.Timing;

namespace Keepshore.Playtest.Harness;

/// <summary>The program that a scenario plays. It is started again for each restart within the scenario.</summary>
public interface IPlayedProgram
{
    /// <summary>Opens the folder of the save.</summary>
    /// <param name="isDebug">Whether the debug tools will be used. They work on a copy of the save, in a folder of its own.</param>
    IFileStore OpenSaves(bool isDebug);

    /// <summary>Starts the program. Returns null when another copy of it uses the same folder.</summary>
    IPlayedSession? Start(Clock clock, bool isDebug);
}

/// <summary>One run of the program. Disposing it ends the game as if the player had closed the window.</summary>
public interface IPlayedSession : IDisposable
{
    GameLoop Loop { get; }

    Application Application { get; }

    /// <summary>Number of textures on the graphics card.</summary>
    int TextureCount { get; }

    /// <summary>Runs one frame. Returns false when the window was closed.</summary>
    bool DrawFrame();

    /// <summary>Writes the next frame to NAME.png, if the program has a folder for pictures.</summary>
    void TakePicture(string name);
}
