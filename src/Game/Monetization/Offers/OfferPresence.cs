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

/// <summary>Opens one popup at a time. What the player asked for comes at once; a new offer comes by itself when the player rests.</summary>
public sealed class ShowOfferSystem(
    OfferContext context, Interruptions interruptions, GameConfig config, ITimerMainLevelController timer, IInputProvider input, ICharactersController characters, CameraDirector director,
    CanvasSystem canvases, UiAccentHandView? hand = null) : IUpdateSystem
{
    /// <summary>Seconds without a touch after which he seems to rest.</summary>
    private const float Rest = 1;

    private readonly Group<OfferEntity> _waiting = context.GetGroup(OfferMatcher.WaitShow.AndNoneOf(OfferMatcher.Destroyed));

    /// <summary>A hero who stands at a tree is at work, and whoever looks at a window or is shown something new has that before him.</summary>
    private bool IsWelcome
        => timer.TimePassedSeconds >= config.GetAdConfigData().InterruptionFirstTime && input.InactivityDelayS >= Rest
            && characters.PlayerMain is { Blackboard.ResourceObject.Present: null } && director.IsIdle && canvases.FocusHolder is null && hand?.IsShow() != true && interruptions.TryBegin();

    public void Update()
    {
        if (_waiting.Count == 0 || context.IsOpen)
            return;
        foreach (var offer in _waiting)
        {
            if (offer.IsNew && !IsWelcome)
                continue;
            offer.IsWaitShow = false;
            offer.IsOpen = true;
            return;
        }
    }
}
