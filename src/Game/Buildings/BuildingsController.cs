using Keepshore.Engine.Composition;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Shell.Navigation;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Signals;

namespace Keepshore.Game.Buildings;

/// <summary>Starts the level when its buildings stand: first the ground, then the people, and a step later everybody else.</summary>
public sealed class BuildingsController(
    SignalBus signals, INavMeshController navigation, ICharactersController characters, ISceneController scenes, TweenSystem tweens) : ISetLoadedData
{
    public void SetLoadedData(GameDataVo data, bool useDefaultData) => navigation.BuildNavMesh(StartLevel, shouldSkipFrame: true);

    private void StartLevel()
    {
        characters.CreateCharactersFromSceneData();
        tweens.RealDelay(0, () => signals.Fire(new SignalLevelStart(scenes.CurrentLevelIndex)));
    }
}
