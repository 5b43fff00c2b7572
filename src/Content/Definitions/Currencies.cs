using Keepshore.Content.Effects;
using Keepshore.Content.Models.Goods;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Platform;

namespace Keepshore.Content.Definitions;

/// <summary>Definitions of currencies and goods, in the order in which gifts list them.</summary>
public static class Currencies
{
    /// <summary>
    /// What belongs in the purse comes to the hero from the far side of a cart or a ruin round which it scatters, even while he stands. He only has to
    /// run for what he carries.
    /// </summary>
    private static readonly LootDropOnGroundData DrawnToHero = new() { dropRadius = 12, minMoveCharacterNormalizeSpeed = -1 };

    public static void AddTo(AssetStore assets)
    {
        var coins = Make("RegularCoins", "coin", pool: 80, isImportant: true);
        // The raiders' treasure, which becomes coins as soon as the hero takes it.
        var silver = Make("Silver", "coin", isHidden: true);
        (silver.convertOnPickup, silver.convertToCurrency, silver.conversionRate) = (true, coins, 3);
        foreach (var currency in (ReadOnlySpan<CurrencyData>)
        [
            coins,
            Make("Gem", "pop", pool: 20, startValue: 10, isImportant: true),
            Make("Tickets", "pop", pool: 10, startValue: 5, isImportant: true, isTicket: true),
            Make("Experience", "pop", pool: 20, isHidden: true, isXp: true),
            Make("BallistaExperience", "pop", isHidden: true, isBallistaXp: true),
            Make("ChestKey", "pop", pool: 5, isHidden: true, isKey: true),
            Make("Wood", "pop", pool: 60),
            Make("Stone", "pop", pool: 40),
            Make("Planks", "pop", pool: 40),
            Make("Fish", "pop", pool: 30),
            Make("Grain", "pop", pool: 40, isCarried: true),
            Make("Bread", "pop", pool: 30),
            Make("Iron", "pop", pool: 20),
            Make("Glass", "pop", pool: 10),
            silver,
        ])
        {
            currency.sortOrder = assets.LoadAll<CurrencyData>(CurrencyData.Folder).Count;
            currency.sortOrderForDebug = -currency.sortOrder;
            assets.Add($"{CurrencyData.Folder}/{currency.Id}", currency);
        }

        CurrencyData Make(string id, string sound, int pool = 0, int startValue = 0, bool isImportant = false, bool isHidden = false,
            bool isCarried = false, bool isXp = false, bool isBallistaXp = false, bool isTicket = false, bool isKey = false) => new()
            {
                Id = id,
                icon = new ModelPicture(() => Pieces.Of(id)),
                iconBg = isImportant ? new ModelPicture(() => Pieces.OnDisc(id), yaw: 0, pitch: 0) : null,
                model3d = new Template<SceneObject>(id, () => new SceneObject(id, new Model(Pieces.Of(id)))),
                soundGetCurrency = assets.Require<SoundFxData>($"{SoundFxData.Folder}/{sound}"),
                soundSpendCurrency = assets.Require<SoundFxData>($"{SoundFxData.Folder}/spend"),
                poolCount = pool,
                poolCreateAtStartCount = pool / 4,
                startValue = startValue,
                isImportant = isImportant,
                shouldHideInUI = isHidden,
                shouldPlayerStack = isCarried,
                lootData = isCarried ? new() : new()
                {
                    lootDropOnGroundData = DrawnToHero, vfxDestroyFromStack = isXp || isTicket || isKey || id == "Gem" ? Celebrations.Glint : null,
                },
                isXp = isXp,
                isBallistaXp = isBallistaXp,
                isTicket = isTicket,
                isKey = isKey,
            };
    }
}
