using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Game.Buildings.Looks;

/// <summary>The ground of a future building. It is staked out while the zone for its price is shown, and below a sign with its requirement.</summary>
public sealed class PlotView(SceneObject untouched, SceneObject stakes) : Component
{
    private const float StakeOutTime = .25f;

    private TweenSystem _tweens = null!;

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    protected override void OnStarted()
    {
        if (Object.FindAbove<OcBuildTrigger>() is not { BuildTriggerZone: var zone, CanvasRequiredLevel: var sign })
            return;
        Show(sign is not null || zone.Object.IsActive);
        if (sign is null)
            zone.OnShow.Subscribe(ShowAnimated).TiedTo(this);
    }

    private void Show(bool isStakedOut) => (untouched.IsActive, stakes.IsActive) = (!isStakedOut, isStakedOut);

    private void ShowAnimated(bool isStakedOut)
    {
        Show(isStakedOut);
        if (!isStakedOut)
            return;
        stakes.Transform.LocalScale = new Vector3(.5f, 1, .5f);
        _tweens.Scale(stakes, 1, StakeOutTime).Ease(Eases.OutBack).InRealTime().TiedTo(stakes);
    }
}
