/*
 * Manipulates special offers through three routes: new ones are requested as commands, running
 * ones are changed as entities, and purchases and saved offers are removed from the state.
 * Construct binds it all, and each button reads the offers at the click.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Entities.Commands;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Offers;

namespace Keepshore.Game.Debug.Panels;

/// <summary>Opens special offers as soon as the console is closed, changes their remaining time, ends them, and forgets purchases.</summary>
public sealed class UiOffersDebugView(IDebugSheet sheet) : UiDebugPanel
{
    /// <summary>Remaining time that a button gives to all running offers, in seconds.</summary>
    private const int TimeLeft = 10;

    public readonly Button skipTimer = sheet.Button($"{TimeLeft} seconds left");
    public readonly Button clearPurchased = sheet.Button("Forget purchases");
    public readonly Button destroyAllOffersBtn = sheet.Button("End all");
    public readonly UiDebugList buttons = sheet.List();

    public void Construct(IOffersDatabase database, ICommandBuffer commands, IOffersState state, OfferContext context, Clock clock)
    {
        buttons.Fill(database.Offers.Select(static offer => offer.Id), id => commands.Add(new CreateOfferCmd(id, 0, IsNew: true)));
        On(skipTimer, () =>
        {
            foreach (var offer in context.GetOffers())
            {
                // Moves the start into the past so that ten seconds remain. With a duration of
                // 3600 at time 10000 the start becomes 6410, and the offer ends at 10010.
                if (offer.HasStartTime)
                    offer.ReplaceStartTime(clock.GetUtcNowSeconds() + TimeLeft - offer.Settings.Value.Duration);
            }
        });
        On(clearPurchased, () =>
        {
            // Copied first, because the loop removes entries from the collection it goes through.
            foreach (var bought in state.PurchasedOffers.ToArray())
                state.RemovePurchase(bought.Id!);
        });
        On(destroyAllOffersBtn, () =>
        {
            foreach (var offer in context.GetOffers())
                offer.IsDestroyed = true;
            // Ending the entities isn't enough, since the saved entries are kept separately.
            foreach (var saved in state.Offers.ToArray())
                state.Remove(saved.Id!);
        });
    }
}
