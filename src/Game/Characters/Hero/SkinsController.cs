using System.Diagnostics.CodeAnalysis;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Services.Analytics;

namespace Keepshore.Game.Characters.Hero;

/// <summary>Manages the hero's skins: which ones the player owns, and which one the hero wears.</summary>
public interface ISkinsController
{
    /// <summary>Returns the skins by id, in the order of the table.</summary>
    IReadOnlyDictionary<string, SkinsScheme> GetSkinsData();

    /// <summary>Returns an empty id until the hero has changed his skin for the first time.</summary>
    string GetCurrentSkinId();

    SkinsScheme? GetSkinData(string id);

    /// <summary>Returns the entry of an owned skin in the save, or null. The default skin needs none.</summary>
    SkinDataVo? GetSkinDataVo(string id);

    Picture? GetSkinIcon(string id);

    Template<CharacterView>? GetCharacterPrefabByName(string name);

    /// <summary>Notes whether the player has seen an owned skin.</summary>
    void SetHasApply(string id, bool value);

    /// <summary>Replaces the hero with one in this skin, who appears in his place and keeps the load.</summary>
    void ApplySkin(string id);

    /// <summary>Whether the player owns the skin, or it is the default one.</summary>
    bool IsAvailable(string id);

    bool IsUsedSkin(string id);

    bool HasPrice(string id, [NotNullWhen(true)] out CurrencyAmount? price);

    /// <summary>Whether the skin can be unlocked by watching adverts, and how many.</summary>
    bool HasUnlockRW(string id, out int count);

    /// <summary>Returns the number of adverts and tickets spent on this skin.</summary>
    int GetRwAccumulatedViews(string id);

    /// <summary>Returns the number of all adverts that the player opened for a reward. Cancelled ones count too.</summary>
    int GetRwCommonAccumulatedViews();

    /// <summary>Unlocks the skin for its price. The caller has checked that the player can pay it.</summary>
    void SkinUnlockForCurrency(string id);

    /// <summary>Returns the id of the skin with this model; the name may have a suffix.</summary>
    string? GetIdFromModel(string modelName);

    /// <summary>Counts an advert or a ticket that was spent on this skin.</summary>
    void SkinSpendAdReward(string id);

    /// <summary>Unlocks the skin if the player has earned it with adverts or a ticket; returns whether it did.</summary>
    bool SkinUnlockIfRwCondition(string id);

    void SkinUnlock(string id);

    /// <summary>Adds a skin that is part of a reward or an offer, without an event of its own in the analytics.</summary>
    void AddSkin(string id);
}

/// <inheritdoc cref="ISkinsController"/>
public sealed class SkinsController(
    GameConfig config, ICharactersController characters, ICurrencyController purse, IGameDataController data, SignalBus signals, Log log) : ISkinsController
{
    private Dictionary<string, SkinsScheme>? _skins;

    private string WornModel => data.CurrentGameData.PlayerMainSkinName ?? "";

    public IReadOnlyDictionary<string, SkinsScheme> GetSkinsData() => _skins ??= ReadTable();

    public string GetCurrentSkinId() => WornModel.Length == 0 ? "" : GetSkinsData().Values.FirstOrDefault(skin => skin.Model == WornModel)?.SkinID ?? "";

    public SkinsScheme? GetSkinData(string id) => GetSkinsData().GetValueOrDefault(id);

    public SkinDataVo? GetSkinDataVo(string id) => data.CurrentGameData.Skins.Find(skin => skin.Id == id);

    public Picture? GetSkinIcon(string id) => GetSkinData(id) is { } skin ? config.GetIcon(skin.Icon) : null;

    public Template<CharacterView>? GetCharacterPrefabByName(string name) => config.GetCharacterMainTemplateByName(name);

    public void SetHasApply(string id, bool value)
    {
        GetSkinDataVo(id)?.HasAplly = value;
        data.Save();
    }

    public void ApplySkin(string id)
    {
        if (GetSkinData(id) is not { } skin || GetCharacterPrefabByName(skin.Model) is not { } template)
        {
            LogError(nameof(ApplySkin), "no skin or template found for", id);
            return;
        }
        data.CurrentGameData.PlayerMainSkinName = skin.Model;
        characters.SpawnMainPlayer(template);
        data.Save();
    }

    public bool IsAvailable(string id) => IsDefault(id) || GetSkinDataVo(id) is not null;

    public bool IsUsedSkin(string id) => GetSkinData(id) is { } skin && (WornModel.Length == 0 ? IsDefault(id) : skin.Model == WornModel);

    public bool HasPrice(string id, [NotNullWhen(true)] out CurrencyAmount? price)
    {
        price = GetSkinData(id) is { } skin && config.GetCurrencyData(skin.UnlockCurrency) is { } currency
            ? new CurrencyAmount(currency, skin.UnlockCurrencyValue) : null;
        return price is not null;
    }

    public bool HasUnlockRW(string id, out int count)
    {
        count = GetSkinData(id)?.UnlockRW ?? 0;
        return count > 0;
    }

    public int GetRwAccumulatedViews(string id) => data.CurrentGameData.RwAccumulatedViews.GetValueOrDefault(id);

    public int GetRwCommonAccumulatedViews() => data.CurrentGameData.RwCommonAccumulatedViews;

    public void SkinUnlockForCurrency(string id)
    {
        if (!HasPrice(id, out var price))
        {
            LogError(nameof(SkinUnlockForCurrency), "price not found for", id);
            return;
        }
        if (GetSkinDataVo(id) is not null)
        {
            log.Warning(Describe(nameof(SkinUnlockForCurrency), "skin already unlocked", id));
            return;
        }
        purse.SpendCurrency(price);
        Unlock(id);
    }

    public string? GetIdFromModel(string modelName) => GetSkinsData().Values.FirstOrDefault(skin => modelName.Contains(skin.Model))?.SkinID;

    public void SkinSpendAdReward(string id)
    {
        var views = data.CurrentGameData.RwAccumulatedViews;
        views[id] = views.GetValueOrDefault(id) + 1;
        data.Save();
    }

    public bool SkinUnlockIfRwCondition(string id)
    {
        if (GetSkinDataVo(id) is not null)
        {
            LogError(nameof(SkinUnlockIfRwCondition), "skin already unlocked", id);
            return false;
        }
        // A skin for one advert needs an advert or a ticket spent on this skin. For skins that need more, all adverts count.
        bool isEarned = GetSkinData(id) is { UnlockRW: var count } && (count == 1 ? GetRwAccumulatedViews(id) : GetRwCommonAccumulatedViews()) >= count;
        if (isEarned)
            Unlock(id);
        return isEarned;
    }

    public void SkinUnlock(string id)
    {
        if (GetSkinDataVo(id) is null)
            Unlock(id);
        else
            LogError(nameof(SkinUnlock), "skin already unlocked", id);
    }

    public void AddSkin(string id)
    {
        if (GetSkinDataVo(id) is not null)
            return;
        data.CurrentGameData.Skins.Add(new SkinDataVo { Id = id });
        data.Save();
    }

    private bool IsDefault(string id) => GetSkinData(id) is { } skin && skin.Model == config.playerMainCharacterViewDefault?.Name;

    private void Unlock(string id)
    {
        AddSkin(id);
        signals.SendAnalytics("skin_unlocked", ("skin_id", id));
    }

    private Dictionary<string, SkinsScheme> ReadTable()
    {
        var skins = new Dictionary<string, SkinsScheme>();
        foreach (var skin in config.GetSkinsTableData().TableData)
        {
            if (skin.SkinID.Length > 0 && !skins.TryAdd(skin.SkinID, skin))
                log.Error($"[{nameof(SkinsController)}] GetSkinsDataCache error : found double id for skin data {skin.SkinID}");
        }
        return skins;
    }

    private void LogError(string operation, string what, string id) => log.Error(Describe(operation, what, id));

    private static string Describe(string operation, string what, string id) => $"[{nameof(SkinsController)}] {operation} error : {what} id = {id}";
}
