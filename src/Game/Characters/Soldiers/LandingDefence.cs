using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>
/// Lets soldiers who wait at the landing defend themselves and each other against raiders who come there before the march, for example after a shot of
/// the ballista.
/// </summary>
public sealed class LandingDefence(ICharactersController characters, ISceneController scenes, Clock clock) : ITickable
{
    /// <summary>Interval between two looks round, in frames of 1/30 second.</summary>
    private const int LookInterval = 10;

    public void Tick()
    {
        if (!scenes.IsTravelLevel || !clock.Every(LookInterval))
            return;
        for (int i = 0; i < characters.Players.Count; i++)
        {
            if (characters.Players[i] is { IsMainPlayer: false, IsDeath: false, SquadFormation: not null } soldier)
                Alert(soldier, HasAttackerNear(soldier));
        }
    }

    private static void Alert(CharacterView soldier, bool isAttacked)
    {
        if (isAttacked == soldier.Blackboard.CanBattle.Value)
            return;
        soldier.SetCanBattle(isAttacked);
        soldier.Blackboard.Target.Value = default;
        soldier.Blackboard.TargetBuilding.Value = default;
    }

    /// <summary>Whether a raider attacks somebody where this soldier can help.</summary>
    private bool HasAttackerNear(CharacterView soldier)
    {
        for (int i = 0; i < characters.Enemies.Count; i++)
        {
            if (characters.Enemies[i] is { IsDeath: false, IsTowerCharacter: false, Blackboard.Target.Present.IsDeath: false } raider
                && CharactersHelper.FlatDistance(raider.Transform.Position, soldier.Transform.Position) < soldier.Blackboard.FriendHelpDistance.Value)
                return true;
        }
        return false;
    }
}
