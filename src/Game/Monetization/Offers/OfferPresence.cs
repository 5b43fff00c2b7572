using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Analytics;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Keeps only the offer with the highest priority in each category active. The others stay hidden.</summary>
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

/// <summary>Opens one popup at a time. Offers that the player requested open at once; a new offer opens by itself when the player is idle.</summary>
public sealed class ShowOfferSystem(
    OfferContext context, Interruptions interruptions, GameConfig config, ITimerMainLevelController timer, IInputProvider input, ICharactersController characters, CameraDirector director,
    CanvasSystem canvases, UiAccentHandView? hand = null) : IUpdateSystem
{
    /// <summary>Time without input after which the player counts as idle, in seconds.</summary>
    private const float IdleTime = 1;

    private readonly Group<OfferEntity> _waiting = context.GetGroup(OfferMatcher.WaitShow.AndNoneOf(OfferMatcher.Destroyed));

    /// <summary>
    /// Whether a new offer may open: the hero isn't working at a resource, no window is open, and the player isn't being shown
    /// anything else.
    /// </summary>
    private bool CanInterrupt
        => timer.TimePassedSeconds >= config.GetAdConfigData().InterruptionFirstTime && input.InactivityDelayS >= IdleTime
            && characters.PlayerMain is { Blackboard.ResourceObject.Present: null } && director.IsIdle && canvases.FocusHolder is null && hand?.IsShow() != true && interruptions.TryBegin();

    public void Update()
    {
        if (_waiting.Count == 0 || context.IsOpen)
            return;
        foreach (var offer in _waiting)
        {
            if (offer.IsNew && !CanInterrupt)
                continue;
            offer.IsWaitShow = false;
            offer.IsOpen = true;
            return;
        }
    }
}
