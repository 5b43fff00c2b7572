/*
 * Keeps a shared variable filled with a building in range, for a character that isn't an enemy on
 * a travel level. Side and level are read once during set-up, so later changes to them have no
 * effect. After that the choice is renewed only when the clock allows it, and is cleared while the
 * character can't be attacked.
 */
using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Chooses the building that one of the player's side attacks; abroad only.</summary>
public sealed class SetBuildingTarget(
    Variable<ICharactersController> charactersController, Variable<bool> isEnemy, Variable<Link<OcBuildingTarget>> targetBuilding, Variable<float> distanceToTarget) : CharacterTask
{
    private const int Frames = 16;

    private ICharactersController _controller = null!;
    private bool _isAtWar;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        _controller = charactersController.Value;
        _isAtWar = !isEnemy.Value && _controller.SceneController.IsTravelLevel;
    }

    protected override Progress OnStep()
    {
        if (_isAtWar && Character.Services.Clock.Every(Frames))
            targetBuilding.Value = Character.CanBeAttacked() ? Choose(Object.Transform.Position) : null;
        return Progress.Running;
    }

    /// <summary>
    /// A priority building in range wins even if an ordinary one is nearer.
    /// </summary>
    private OcBuildingTarget? Choose(Vector3 from)
        => IfNear(from, _controller.GetNearestPriorityBuilding(from, isEnemy: true)) ?? IfNear(from, _controller.GetNearestBuilding(from, isEnemy: true));

    /// <summary>
    /// With a distance of 12 and an offset of 3, a limit of 10 accepts the building, since 9 &lt;
    /// 10.
    /// </summary>
    private OcBuildingTarget? IfNear(Vector3 from, OcBuildingTarget? building)
        => building is not null && Vector3.Distance(from, building.Transform.Position) - building.AttackDistanceOffset < distanceToTarget.Value ? building : null;
}
