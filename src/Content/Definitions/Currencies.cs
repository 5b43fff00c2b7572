/*
 * Builds the definition of each currency and good and stores it in the currency folder under its
 * id. The local Make turns an id, a pickup sound and a few flags into a full definition: pictures,
 * model, pool sizes, loot behaviour and kind. The loop in AddTo then numbers the definitions in
 * list order and adds them. Buildings, icons and lessons come later in DefinitionAssets, and the
 * lessons fetch the gem from here by its path, so this has to run before them.
 */
using Keepshore.Content.Effects;
using Keepshore.Content.Models.Goods;
using Keepshore.Content.Sounds;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Data;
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
        // Held in a local because silver must convert into this same object, which also heads the
        // list below.
        var coins = Make("RegularCoins", WorkSounds.Coins, pool: 80, isImportant: true);
        // The raiders' treasure, which becomes coins as soon as the hero takes it.
        var silver = Make("Silver", WorkSounds.Coins, isHidden: true);
        (silver.convertOnPickup, silver.convertToCurrency, silver.conversionRate) = (true, coins, 3);
        // The place in this list decides the sort order, so inserting an entry shifts the numbers
        // of those after it.
        foreach (var currency in (ReadOnlySpan<CurrencyData>)
        [
            coins,
            Make("Gem", WorkSounds.Pops, pool: 20, startValue: 10, isImportant: true),
            Make("Tickets", WorkSounds.Pops, pool: 10, startValue: 5, isImportant: true, isTicket: true),
            Make("Experience", WorkSounds.Pops, pool: 20, isHidden: true, isXp: true),
            Make("BallistaExperience", WorkSounds.Pops, isHidden: true, isBallistaXp: true),
            Make("ChestKey", WorkSounds.Pops, pool: 5, isHidden: true, isKey: true),
            Make("Wood", WorkSounds.Pops, pool: 60),
            Make("Stone", WorkSounds.Pops, pool: 40),
            Make("Planks", WorkSounds.Pops, pool: 40),
            Make("Fish", WorkSounds.Pops, pool: 30),
            Make("Grain", WorkSounds.Pops, pool: 40, isCarried: true),
            Make("Bread", WorkSounds.Pops, pool: 30),
            Make("Iron", WorkSounds.Pops, pool: 20),
            Make("Glass", WorkSounds.Pops, pool: 10),
            silver,
        ])
        {
            // The count is taken before the currency itself is added, so it equals the number
            // already in the folder. Starting from an empty folder, coins get 0, Gem 1 and silver,
            // the fifteenth, 14. Adding first would shift each number by one.
            currency.sortOrder = assets.LoadAll<CurrencyData>(CurrencyData.Folder).Count;
            // The negated number reverses the order: silver, with 14, gets -14 and sorts before
            // Gem with -1.
            currency.sortOrderForDebug = -currency.sortOrder;
            assets.Add($"{CurrencyData.Folder}/{currency.Id}", currency);
        }

        // The id also selects the model in Pieces, so a new currency needs a piece of that name. A
        // quarter of the pool, rounded down, is created at the start: 80 gives 20, 30 gives 7 and
        // 0 gives none. A carried good keeps the default loot data, while the others share the one
        // DrawnToHero object, so changing that changes them all. Only experience, tickets, keys
        // and gems glint on leaving the stack; ballista experience doesn't.
        CurrencyData Make(string id, SoundFxData sound, int pool = 0, int startValue = 0, bool isImportant = false, bool isHidden = false,
            bool isCarried = false, bool isXp = false, bool isBallistaXp = false, bool isTicket = false, bool isKey = false) => new()
            {
                Id = id,
                icon = new ModelPicture(() => Pieces.Of(id)),
                iconBg = isImportant ? new ModelPicture(() => Pieces.OnDisc(id), yaw: 0, pitch: 0) : null,
                model3d = new Template<SceneObject>(id, () => new SceneObject(id, new Model(Pieces.Of(id)))),
                soundGetCurrency = sound,
                soundSpendCurrency = WorkSounds.Spends,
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
