using Keepshore.Content.Buildings;
using Keepshore.Content.Definitions;
using Keepshore.Content.Sounds;
using Keepshore.Engine.Assets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Puts the raiders onto an island, with all that they have built there.</summary>
internal sealed class IslandRaiders(IslandPlan plan, IslandGround ground, IslandSite site, AssetStore assets)
{
    /// <summary>Number of the first island with a lookout. On the third one, it would let a hero without soldiers hold out.</summary>
    private const int FirstWithLookout = 4;

    /// <summary>Number in the key of the gatehouse, which must not move the keys of the other things.</summary>
    private const int GatehouseNumber = 0xff;

    /// <summary>Positions relative to the middle of a camp.</summary>
    private static readonly Vector2 WestHut = new(-9.3f, 2.6f), EastHut = new(9.3f, 2.2f), Crates = new(12.3f, -1.5f);

    /// <inheritdoc cref="WestHut"/>
    private static readonly Vector2[] Towers = [new(6.6f, -4.9f), new(-6.6f, -4.9f)];

    /// <param name="raised">What rises once a tower of the last camp but one has fallen.</param>
    public void PutCamps(IReadOnlyList<BuildingView> raised)
    {
        foreach (var (i, (camp, z)) in plan.Camps.Zip(ground.Camps).Index())
        {
            site.Clearings.Add((new(-5, z - 4), new(5, z + 4)));
            var squad = site.Put(MakeSquad($"{plan.Scene}_camp_{i + 1}", camp), 0, z).Require<Squad>();
            var west = camp.HasBarracks ? EnemyBuildings.Barracks(site.NextGuid(), plan.Look.Buildings.Barracks, squad, plan.HutHealth) : MakeHut();
            site.PutBuilding(west, WestHut, z, -22.5f);
            site.PutBuilding(MakeHut(), EastHut, z, 22.5f);
            var crates = EnemyBuildings.CrateGoods(site.NextGuid(), plan.HutHealth, AmountOf(plan.Goods.Currency, plan.Goods.Amount));
            site.PutBuilding(crates, Crates, z, 20);
            PutTowers(camp.Towers, z, z == ground.Camps[^2] ? raised : []);
        }
    }

    /// <summary>Puts the court behind the camps, with its garrison, the keep and the hidden chest.</summary>
    public void PutCourt()
    {
        var look = plan.Look.Buildings;
        // The way into the keep.
        site.Clearings.Add((new(-5.5f, ground.Court - 5), new(5.5f, ground.Court + 3)));
        site.Put(EnemyCourt.Make(site.NextGuid(), look.Court.Court), 0, ground.Court);
        var gatehouse = EnemyBuildings.Gatehouse(plan.GuidOf(GatehouseNumber), look.Court);
        site.Put(gatehouse, 0, ground.Court + EnemyCourt.ToGate);
        site.Put(MakeGarrison(), 0, ground.Court);
        var treasure = EnemyBuildings.Loot(AmountOf("Silver", plan.Coins));
        var keep = EnemyBuildings.Keep(
            site.NextGuid(), look.Keep, ground.Keep - ground.Court - .5f, plan.KeepHealth, treasure, gatehouse, BattleSounds.KeepFall);
        keep.Require<OcBuildingTarget>().LaterHealth = IslandPlan.LaterKeepHealth;
        site.PutBuilding(keep, default, ground.Keep);
        site.PutBuilding(
            EnemyBuildings.CrateGear(plan.GuidOf(plan.Chest.Number), plan.Chest.Item, isFirst: plan.Number == 1), EnemyCourt.ChestPlace, ground.Court, 170);
    }

    private void PutTowers(int count, float z, IReadOnlyList<BuildingView> raised)
    {
        foreach (var place in Towers.Take(count))
        {
            site.PutBuilding(EnemyBuildings.Tower(site.NextGuid(), plan.Look.Buildings.Tower, plan.Tower.Health, plan.Tower.Damage,
                MakeRaider(Characters.TowerGuard), raised, plan.Number >= FirstWithLookout && raised.Count > 0,
                AmountOf("Experience", plan.Tower.Experience)), place, z);
        }
    }

    private SceneObject MakeHut() => EnemyBuildings.Make("EnemyHut", site.NextGuid(), plan.Look.Buildings.Hut, new(3.2f, 3), plan.HutHealth,
        EnemyBuildings.Loot(AmountOf("RegularCoins", plan.Coins)));

    private CurrencyAmount AmountOf(string currency, int amount) => new(assets.Require<CurrencyData>($"{CurrencyData.Folder}/{currency}"), amount);

    private CharacterView MakeRaider(string id) => assets.Require<Template<CharacterView>>($"{CharacterTemplates.Folder}/{id}").Make();

    /// <param name="name">By this name, analytics report which camps the player gets past.</param>
    private SceneObject MakeSquad(string name, Camp camp)
    {
        var squad = new SceneObject(name, new Squad());
        foreach (var (i, raider) in camp.Raiders.Index())
        {
            // Puts the first raiders of the plan into the middle, and the others round them.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float radius = 1.35f * MathF.Sqrt(i + .6f);
            AddRaider(squad, raider, sin * radius, cos * radius);
        }
        return squad;
    }

    /// <summary>
    /// Makes the defenders of the court. Those in front stand further from its middle than the reserve, which the table of islands therefore leaves out
    /// first.
    /// </summary>
    private SceneObject MakeGarrison()
    {
        const int ReserveRank = 5;
        const float FrontZ = -4.4f, FrontSpacing = 1.8f, ReserveZ = -2.3f, ReserveSpacing = 1.4f;
        var squad = new SceneObject($"{plan.Scene}_court", new Squad());
        foreach (var (i, raider) in plan.Court.Index())
            AddRaider(squad, raider, (i - (plan.Court.Length - 1) / 2f) * FrontSpacing, FrontZ);
        foreach (var (i, raider) in plan.Reserve.Index())
            AddRaider(squad, raider, (i % ReserveRank - ReserveRank / 2) * ReserveSpacing, ReserveZ + i / ReserveRank * ReserveSpacing);
        return squad;
    }

    private void AddRaider(SceneObject squad, char raider, float x, float z) => squad.Add(MakeRaider(IslandPlan.Raiders[raider]).Object.At(x, 0, z, yaw: 180));
}
