using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Lets a squad stand before the camera of a window, far below the world.</summary>
internal sealed class SquadStage(ICharactersController characters, Scene scene, LivePicture picture)
{
    private const float Depth = -300, FieldOfView = 24, Pitch = 16;

    private Link<SceneObject> _stage;

    /// <param name="isCheering">They are glad of what they have become.</param>
    public void Show(ProductionAdvanceCharacterData squad, bool isCheering)
    {
        Clear();
        var stage = scene.Add(new SceneObject("SquadStage"));
        stage.Transform.Position = new Vector3(0, Depth, 0);
        _stage = stage;
        float width = 0, depth = 0;
        for (int i = 0; i < squad.MaxUnits; i++)
        {
            var place = SquadFormation.PlaceOf(i, squad.MaxUnits);
            (width, depth) = (MathF.Max(width, MathF.Abs(place.X)), MathF.Max(depth, MathF.Abs(place.Z)));
            // They look at the viewer.
            var soldier = characters.CreateCharacterFor3dView(squad.Character, stage, stage.Transform.Position - place);
            soldier?.Transform.Yaw = 180;
            if (isCheering)
                soldier?.Animator?.SetTrigger(CharacterMotions.Victory);
        }
        stage.Add(MakeCamera(width + .9f, depth));
    }

    public void Clear() => _stage.Value?.Destroy();

    /// <summary>As near as everybody has room in the picture.</summary>
    private SceneObject MakeCamera(float halfWidth, float halfDepth)
    {
        float tangent = MathF.Tan(float.DegreesToRadians(FieldOfView / 2));
        float distance = MathF.Max(halfWidth / (tangent * picture.Size.X / picture.Size.Y), 1.5f / tangent) + halfDepth;
        var camera = new SceneObject("Camera", new PictureCamera(picture) { FieldOfView = FieldOfView });
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Pitch));
        camera.Transform.LocalPosition = new Vector3(0, .95f + distance * sin, -distance * cos);
        camera.Transform.LocalAngles = new Vector3(Pitch, 0, 0);
        return camera;
    }
}
