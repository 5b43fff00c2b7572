using Keepshore.Engine.Devices;
using Keepshore.Engine.Input;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Debug;

/// <summary>Keys for testing: F5 goes home, F6 to the next enemy's island.</summary>
public sealed class DebugKeys(ISceneController scenes, InputSystem input) : ITickable
{
    public void Tick()
    {
        if (input.Pressed.Has(Key.F5))
            scenes.LoadGameLevel();
        if (input.Pressed.Has(Key.F6))
            scenes.LoadTravelLevel(scenes.IsTravelLevel ? scenes.LastLevelIndex + 1 : scenes.CurrentLevelIndex);
    }
}
