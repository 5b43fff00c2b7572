using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Characters.Hero;

/// <summary>The crown over the hero, shown only on a journey, where he has to stand out from his soldiers.</summary>
public sealed class LeaderCrown : Component
{
    public void Construct(ISceneController scenes) => Object.IsActive = scenes.IsTravelLevel;
}
