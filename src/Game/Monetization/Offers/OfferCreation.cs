using System.Globalization;
using Keepshore.Engine.Entities.Commands;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Requests an offer.</summary>
/// <param name="StartTimeS">Start time of an offer from the save, in seconds since the beginning of the year 1; 0 for an offer without a timer.</param>
/// <param name="IsNew">Whether the offer starts now, and doesn't come from the save.</param>
public readonly record struct CreateOfferCmd(string Id, long StartTimeS, bool IsNew);

/// <summary>Requests offers when the player has upgraded a building at home, and when a goal has ended, even if it was skipped.</summary>
public sealed class OfferTriggers(
    ICommandBuffer commands, SignalBus signals, IMissionsController missions, ISceneController scenes, IOffersDatabase database, Lifetime lifetime)
    : IInitializable
{
    public void Initialize()
    {
        // Enemies have castles too, and their levels don't count.
        signals.GetStream<SignalBuildingLevelUp>().Where(signal => !signal.IsRestore && !scenes.IsTravelLevel)
            .Subscribe(signal => Request(EOfferTriggerType.BuildingLevel,
                trigger => trigger.Value1 == signal.Building.BuildingData.Id && Matches(trigger.Value2, signal.Building.Level))).TiedTo(lifetime);
        missions.OnCurrentMissionComplete
            .Subscribe(mission => Request(EOfferTriggerType.MissionComplete, trigger => Matches(trigger.Value1, mission.MissionData.Number))).TiedTo(lifetime);
    }

    private static bool Matches(string value, int number) => int.TryParse(value, CultureInfo.InvariantCulture, out int wanted) && wanted == number;

    private void Request(EOfferTriggerType type, Predicate<OfferTriggerVo> fits)
    {
        foreach (var offer in database.Offers)
        {
            if (offer.Trigger.Type == type && fits(offer.Trigger))
                commands.Add(new CreateOfferCmd(offer.Id, 0, IsNew: true));
        }
    }
}

/// <summary>Restores the offers in the save, unless they have expired.</summary>
public sealed class LoadOffersSystem(IOffersState state, IOffersDatabase database, ICommandBuffer commands, Clock clock, Lifetime lifetime) : IInitializeSystem
{
    public void Initialize() => state.OnInit.Take(1).Subscribe(_ => Load()).TiedTo(lifetime);

    private void Load()
    {
        foreach (var saved in state.Offers.ToArray())
        {
            // An unknown offer may belong to a newer version of the game, so it is kept.
            if (database.GetById(saved.Id) is not { } offer)
                continue;
            if (offer.HasTimer && saved.StartTimeS > 0 && clock.GetUtcNowSeconds() - saved.StartTimeS >= offer.Duration)
                state.Remove(offer.Id);
            else
                commands.Add(new CreateOfferCmd(offer.Id, saved.StartTimeS, IsNew: false));
        }
    }
}

/// <summary>Creates requested offers, unless they are disabled, exist already or were taken.</summary>
public sealed class CreateOfferCommandSystem(ICommandBuffer commands, OfferContext context, IOffersDatabase database, IOffersState state, Clock clock)
    : CommandSystem<CreateOfferCmd>(commands)
{
    protected override void Execute(CreateOfferCmd command)
    {
        if (database.GetById(command.Id) is { Enabled: true } offer && !database.IsTaken(offer) && context.GetEntityWithGuid(offer.Id) is null)
            Create(offer, command).IsNew = command.IsNew;
    }

    private OfferEntity Create(OfferVo offer, CreateOfferCmd command)
    {
        // An offer that had no countdown when it was saved begins it now.
        bool begins = command.IsNew || offer.HasTimer && command.StartTimeS <= 0;
        long start = !offer.HasTimer ? 0 : begins ? clock.GetUtcNowSeconds() : command.StartTimeS;
        if (begins && offer.DurationType != EOfferDurationType.OneShot)
        {
            state.Remove(offer.Id);
            state.Add(offer.Id, start);
        }
        return context.CreateOffer(offer, start);
    }
}
