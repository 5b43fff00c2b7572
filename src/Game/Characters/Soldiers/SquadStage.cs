using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Shows a squad in the live picture of a window.</summary>
internal sealed class SquadStage(ICharactersController characters, PoolController pool, Scene scene, LivePicture picture)
{
    private readonly PictureStage _stage = new(scene, picture);

    /// <param name="isUpgraded">Whether the soldiers cheer in a shower of sparks.</param>
    public void Show(ProductionAdvanceCharacterData squad, bool isUpgraded)
    {
        var ground = _stage.Open();
        float halfWidth = 0, halfDepth = 0;
        for (int i = 0; i < squad.MaxUnits; i++)
        {
            var place = SquadFormation.PlaceOf(i, squad.MaxUnits);
            (halfWidth, halfDepth) = (MathF.Max(halfWidth, MathF.Abs(place.X)), MathF.Max(halfDepth, MathF.Abs(place.Z)));
            // The formation is turned round, so that its front rank faces the viewer.
            var soldier = characters.CreateCharacterFor3dView(squad.Character, ground, ground.Transform.Position - place);
            soldier?.Transform.Yaw = 180;
            if (!isUpgraded || soldier is null)
                continue;
            soldier.Animator?.SetTrigger(CharacterMotions.Victory);
            pool.ShowEffect("SoldierUpgrade", soldier.Transform.Position);
        }
        _stage.PlaceCamera(halfWidth + .9f, halfDepth);
    }

    public void Clear() => _stage.Clear();
}
