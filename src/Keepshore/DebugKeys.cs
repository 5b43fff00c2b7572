using Keepshore.Desktop.Windows;
using Keepshore.Engine.Devices;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore;

/// <summary>Keys for testing: F5 goes home, F6 to the next enemy's island.</summary>
internal sealed class DebugKeys(ISceneController scenes, InputFrame input) : IWindowPart
{
    public void Read()
    {
        if (input.Pressed.Has(Key.F5))
            scenes.LoadGameLevel();
        if (input.Pressed.Has(Key.F6))
            scenes.LoadTravelLevel(scenes.IsTravelLevel ? scenes.LastLevelIndex + 1 : scenes.CurrentLevelIndex);
    }
}
