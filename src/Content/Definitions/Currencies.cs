using Keepshore.Content.Models.Goods;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Shell.Sounds;

namespace Keepshore.Content.Definitions;

/// <summary>Currencies and goods, in the order in which they are shown.</summary>
public static class Currencies
{
    public static void AddTo(AssetStore assets)
    {
        foreach (var currency in (ReadOnlySpan<CurrencyData>)
        [
            Make("RegularCoins", static () => Pieces.Coin, "coin", pool: 80, isImportant: true),
            Make("Gem", static () => Pieces.Gem, "pop", pool: 20, startValue: 10, isImportant: true),
            Make("Tickets", static () => Pieces.Ticket, "pop", pool: 10, startValue: 5, isImportant: true, isTicket: true),
            Make("Experience", static () => Pieces.Star, "pop", pool: 20, isHidden: true, isXp: true),
            Make("BallistaExperience", static () => Pieces.Star, "pop", isHidden: true, isBallistaXp: true),
            Make("ChestKey", static () => Pieces.Key, "pop", pool: 5, isHidden: true, isKey: true),
            Make("Wood", static () => Pieces.Log, "pop", pool: 60),
            Make("Stone", static () => Pieces.StoneBlock, "pop", pool: 40),
            Make("Planks", static () => Pieces.Plank, "pop", pool: 40),
            Make("Fish", static () => Pieces.Fish, "pop", pool: 30),
            Make("Grain", static () => Pieces.Sheaf, "pop", pool: 40, isCarried: true),
            Make("Bread", static () => Pieces.Loaf, "pop", pool: 30),
            Make("Iron", static () => Pieces.Ingot, "pop", pool: 20),
        ])
        {
            currency.sortOrder = assets.LoadAll<CurrencyData>(CurrencyData.Folder).Count;
            currency.sortOrderForDebug = -currency.sortOrder;
            assets.Add($"{CurrencyData.Folder}/{currency.Id}", currency);
        }

        CurrencyData Make(string id, Func<Solid> piece, string sound, int pool = 0, int startValue = 0, bool isImportant = false, bool isHidden = false,
            bool isCarried = false, bool isXp = false, bool isBallistaXp = false, bool isTicket = false, bool isKey = false) => new()
            {
                Id = id,
                icon = new ModelPicture(piece),
                model3d = new Template<SceneObject>(id, () => new SceneObject(id, new Model(piece()))),
                soundGetCurrency = assets.Load<SoundFxData>($"{SoundFxData.Folder}/{sound}"),
                soundSpendCurrency = assets.Load<SoundFxData>($"{SoundFxData.Folder}/spend"),
                poolCount = pool,
                poolCreateAtStartCount = pool / 4,
                startValue = startValue,
                isImportant = isImportant,
                shouldHideInUI = isHidden,
                shouldPlayerStack = isCarried,
                isXp = isXp,
                isBallistaXp = isBallistaXp,
                isTicket = isTicket,
                isKey = isKey,
            };
    }
}
