using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Ecs;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Analytics;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Of each category only the first by priority stands; the others wait behind it unseen.</summary>
public sealed class ActiveOffersSystem(OfferContext context) : ReactiveSystem<OfferEntity>(context.Collect(OfferMatcher.Guid.Added))
{
    protected override bool Filter(OfferEntity offer) => offer is { HasGuid: true, IsDestroyed: false };

    protected override void Execute(List<OfferEntity> offers)
    {
        foreach (var offer in offers)
        {
            var rival = offer.HasCategory ? context.GetMostPriority(offer.Category.Value, isActive: true) : null;
            if (rival is not null && rival.Priority.Value >= offer.Priority.Value)
            {
                offer.IsNew = false;
                continue;
            }
            if (rival is not null)
                rival.IsActive = rival.IsWaitShow = rival.IsNew = false;
            offer.IsActive = true;
            if (!offer.IsNew)
                continue;
            offer.IsWaitShow = true;
            AnalyticEvents.Offers.Available(offer.Guid.Value, offer.Settings.Value.ProductId);
        }
    }
}

/// <summary>
/// Opens one popup at a time. What the player asked for comes at once; a new offer comes by itself, but only at home, where its time
/// is counted, and while he stands still with nothing else before him.
/// </summary>
public sealed class ShowOfferSystem(OfferContext context, ITimerMainLevelController timer, IInputProvider input, CameraDirector director, CanvasSystem canvases)
    : IInitializeSystem, IUpdateSystem
{
    /// <summary>Seconds at home in which a new player is offered nothing, and those from one offer to the next.</summary>
    private const int FirstPause = 600, Pause = 120;

    /// <summary>Seconds without a touch after which he seems to rest.</summary>
    private const float Rest = 1;

    private readonly Group<OfferEntity> _waiting = context.GetGroup(OfferMatcher.WaitShow.AndNoneOf(OfferMatcher.Destroyed));
    private long _quietUntil;

    private bool IsWelcome => timer.TimePassedSeconds >= _quietUntil && input.InactivityDelayS >= Rest && director.IsIdle && canvases.FocusHolder is null;

    /// <summary>The last offer may have come just before the player left.</summary>
    public void Initialize() => _quietUntil = Math.Max(FirstPause, timer.TimePassedSeconds + Pause);

    public void Update()
    {
        if (_waiting.Count == 0 || context.IsOpen)
            return;
        foreach (var offer in _waiting)
        {
            if (offer.IsNew && !IsWelcome)
                continue;
            if (offer.IsNew)
                _quietUntil = timer.TimePassedSeconds + Pause;
            offer.IsWaitShow = false;
            offer.IsOpen = true;
            return;
        }
    }
}
