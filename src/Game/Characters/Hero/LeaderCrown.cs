using Keepshore.Engine.Solids;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters.Hero;

/// <summary>
/// The crown over the hero. It is shown only on a journey, where he has to stand out from his soldiers. There he has a larger ring than they, and nobody
/// beside him hides him. On a mark, it would cover the price or the time behind him.
/// </summary>
public sealed class LeaderCrown(Foreground hero, BlobShadow feet) : Component
{
    /// <summary>Radius of his shadow on a journey, in metres. At home, his ring is only as wide as he is, so that it touches no mark beside him.</summary>
    private const float Radius = .93f;

    /// <summary>Degrees per second by which the crown turns, so that it catches the eye.</summary>
    private const float TurnSpeed = 90;

    private Clock _clock = null!;

    private Model Model => field ??= Object.Require<Model>();
    private CharacterView Leader => field ??= Object.FindAbove<CharacterView>()!;

    public void Construct(ISceneController scenes, Clock clock)
    {
        _clock = clock;
        Object.IsActive = hero.IsEnabled = feet.IsInFront = scenes.IsTravelLevel;
        if (scenes.IsTravelLevel)
            feet.Radius = Radius;
    }

    protected override void OnUpdate()
    {
        Transform.LocalAngles = new Vector3(0, (float)(_clock.Time * TurnSpeed % 360), 0);
        Model.IsEnabled = Leader.TriggerZone is null;
    }
}
