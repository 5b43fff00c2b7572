using Keepshore.Engine.Objects;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Characters.Hero;

/// <summary>Is seen over the hero on islands only, where he has to stand out from his men.</summary>
public sealed class LeaderMark : Component
{
    public void Construct(ISceneController scenes) => Object.IsActive = scenes.IsTravelLevel;
}
