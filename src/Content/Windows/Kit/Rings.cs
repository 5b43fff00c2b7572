using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using Keepshore.Game.Economy.Harvest;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Rings over things in the world, which fill as time goes by.</summary>
public static class Rings
{
    private const float Size = 200;

    /// <summary>For whatever grows back.</summary>
    public static readonly Template<SceneObject> RepairRing = new("RepairRing", static () => Make(default, scale: .0035f).Object.Parent!);

    /// <summary>Hidden at first. Put what bears it below the thing.</summary>
    public static UiInteractView Make(Vector3 place, float scale = .006f)
    {
        var fill = new Image(Looks.GreenFill) { Fill = Fill.Ring, FillAmount = 0, StopsPresses = false };
        var bearer = new SceneObject("Ring", new Rect { SizeDelta = new Vector2(Size * 1.2f) }, new Canvas { IsInWorld = true, FacesViewer = true });
        bearer.Transform.LocalPosition = place;
        bearer.Transform.LocalScale = new Vector3(scale);
        var body = bearer.Add(new SceneObject("Body", new Rect { SizeDelta = new Vector2(Size) }, new Image(Looks.DarkTrack) { StopsPresses = false }) { IsActive = false });
        body.Add(new SceneObject("Fill", Rect.Filling(22, 22, 22, 22), fill));
        return body.Add(new UiInteractView { imageProgress = fill });
    }
}
