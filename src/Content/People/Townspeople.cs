using Keepshore.Content.Buildings;
using Keepshore.Content.Graphs;
using Keepshore.Content.Models.People;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Navigation;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Goods.Customers;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Content.People;

/// <summary>Templates of people who work, buy and sell in the town on their own.</summary>
public static class Townspeople
{
    /// <summary>Height of the sign over a customer, in metres. It clears the highest load on his back.</summary>
    private const float SignHeight = 3.2f;

    /// <summary>A newcomer jumps in front of his new house before he waves.</summary>
    private static readonly OvroAnimationClip Hop = new(.5f, static person =>
    {
        const float Height = .7f;
        // The person himself is moved by his agent.
        var frame = person.FindNamed("Frame")!.Transform;
        return share => frame.LocalPosition = new Vector3(0, Height * 4 * share * (1 - share), 0);
    })
    {
        CompleteOnKill = true,
    };

    public static void AddTo(AssetStore assets)
    {
        foreach (var (id, tool) in (ReadOnlySpan<(string, string)>)
            [("WorkerWood", "Axe"), ("WorkerStone", "Pickaxe"), ("WorkerGrain", "Scissors"), ("WorkerFish", "FishingRod")])
        {
            var weapon = assets.Require<WeaponData>($"{WeaponData.Folder}/{tool}");
            Add(assets, id, WorkerGraphs.Harvest, person =>
            {
                Bubbles.AddTo(person);
                return [new CcWeaponSelector(new WeaponSelectorData(weapon, person.FindNamed("Hand")!)), new CcResourceHarvest()];
            });
        }
        Add(assets, "Carrier", WorkerGraphs.Carry, static person =>
        {
            Bubbles.AddTo(person);
            return [new CcResourceTransporter()];
        });
        foreach (string id in (ReadOnlySpan<string>)["Villager", "Sailor", "Merchant"])
            Add(assets, id, MarketGraphs.Buy, static _ => [new CcTrader()]);
        Add(assets, "Guest", MarketGraphs.BuyAtCounter,
            static person => [new CcCounterTrader { UiMarketTradeView = MarketSigns.Customer(person, SignHeight) }]);
        Add(assets, "Clerk", MarketGraphs.Sell, static person =>
        {
            // The clerk walks straight on, and others make room for him.
            person.Require<Agent>().Avoids = false;
            person.Tag = Tags.Seller;
            return [new CcSeller(), PersonLook.MakeBody()];
        });
    }

    private static void Add(AssetStore assets, string id, Func<CharacterBlackboard, Node> graph, Func<SceneObject, Component[]> roles)
    {
        var kind = assets.Require<CharacterData>($"{CharacterData.Folder}/{id}");
        assets.Add($"{CharacterTemplates.Folder}/{id}", new Template<CharacterView>(id, () =>
        {
            var person = PeopleLooks.Make(id);
            // The hero may block the way to the tent for any length of time, so people squeeze past him.
            person.Add(new Agent { Areas = GroundAreas.Walkable, SqueezeTimeout = 1 });
            person.Add(new OvroAnimator(new KeyedClip("show", Hop)));
            person.Add(new GraphOwner(board => graph(new CharacterBlackboard(board))));
            foreach (var part in roles(person))
                person.Add(part);
            return person.Add(new CharacterView(kind) { StackRoot = person.FindNamed("Back") });
        }));
    }
}
