using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Progression.Hints;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes rings over things in the world that show the progress of work or of regrowth.</summary>
public static class Rings
{
    private const float Size = 200;

    /// <summary>For things that grow back.</summary>
    public static readonly Template<SceneObject> RepairRing = new("RepairRing", static () => Make(scale: .0026f));

    /// <summary>Adds a ring that is hidden at first.</summary>
    public static UiInteractView AddOver(SceneObject thing, float height)
        => thing.Add(Make(scale: .006f).At(0, height, 0)).Find<UiInteractView>(alsoInactive: true)!;

    /// <summary>Adds a ring that shows how long something stays there.</summary>
    /// <param name="reach">Maximum distance to the hero at which it is visible, in metres.</param>
    public static UiInteractView AddTimer(SceneObject thing, float height, float reach)
    {
        var ring = AddOver(thing, height);
        ring.invert = ring.Object.IsActive = true;
        ring.imageProgress.FillAmount = 1;
        var canvas = ring.Object.Parent!;
        canvas.Add(new Group { Alpha = 0 });
        canvas.Add(new BuildingSign(reach));
        return ring;
    }

    private static SceneObject Make(float scale)
    {
        var fill = new Image(Looks.GreenFill) { Fill = Fill.Ring, FillAmount = 0, StopsPresses = false };
        var ring = new SceneObject("Ring", Rect.Sized(Size * 1.2f, Size * 1.2f), new Canvas { IsInWorld = true, FacesViewer = true });
        ring.Transform.LocalScale = new Vector3(scale);
        var body = ring.Add(new SceneObject("Body", Rect.Sized(Size, Size), new Image(Looks.DarkTrack) { StopsPresses = false },
            new UiInteractView { imageProgress = fill }) { IsActive = false });
        body.Add(new SceneObject("Fill", Rect.Filling(22, 22, 22, 22), fill));
        return ring;
    }
}
