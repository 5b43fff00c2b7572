using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Data.Config;

/// <remarks>Finds the definitions among the assets by their ids.</remarks>
public sealed partial class GameConfig
{
    /// <summary>Asset folder of the pictures that tables name, except for the table of gear.</summary>
    public const string Icons = "Icons";

    /// <summary>Asset folder of the pictures that the table of gear names.</summary>
    public const string Items = "Items";

    private Dictionary<string, CurrencyData>? _currencyData;
    private Dictionary<string, BuildingData>? _buildingData;
    private Dictionary<string, UpgradeBuildingData>? _upgradeBuildingData;
    private Dictionary<string, CharacterData>? _characterData;
    private Dictionary<string, WeaponData>? _weaponData;
    private Dictionary<string, ItemInventorySkillData>? _itemSkills;
    private IReadOnlyList<UpgradeSequence>? _upgradeSequences;
    private IReadOnlyList<RarityItemData>? _rarities;
    private IReadOnlyList<SlotItemData>? _slots;

    public IReadOnlyDictionary<string, CurrencyData> CurrencyData
        => _currencyData ??= ById<CurrencyData>(Data.CurrencyData.Folder, static data => data.Id);
    public IReadOnlyDictionary<string, BuildingData> BuildingData
        => _buildingData ??= ById<BuildingData>(Buildings.BuildingData.Folder, static data => data.Id);

    /// <summary>Data of the levels of buildings. A key is the id of the building, followed by "UpgradeData".</summary>
    public IReadOnlyDictionary<string, UpgradeBuildingData> UpgradeBuildings
        => _upgradeBuildingData ??= ById<UpgradeBuildingData>(Buildings.BuildingData.Folder, static data => data.Id);

    public IReadOnlyDictionary<string, WeaponData> WeaponsData => _weaponData ??= ById<WeaponData>(WeaponData.Folder, static data => data.Id);

    /// <summary>All rarities, from the lowest to the highest.</summary>
    public IReadOnlyList<RarityItemData> RarityData => _rarities ??= _assets.LoadAll<RarityItemData>(RarityItemData.Folder);

    /// <summary>All slots. Items of the same rarity are listed in this order.</summary>
    public IReadOnlyList<SlotItemData> SlotItemData => _slots ??= _assets.LoadAll<SlotItemData>(Game.Characters.Gear.SlotItemData.Folder);

    private Dictionary<string, CharacterData> Characters => _characterData ??= ById<CharacterData>(CharacterData.Folder, static data => data.Id);

    public CurrencyData? GetCurrencyData(string id) => CurrencyData.GetValueOrDefault(id);

    public BuildingData? GetBuildingData(string id) => BuildingData.GetValueOrDefault(id);

    /// <summary>Returns null if the building has only one level.</summary>
    public UpgradeBuildingData? GetUpgradeBuildingData(string buildingId) => UpgradeBuildings.GetValueOrDefault(buildingId + "UpgradeData");

    public CharacterData? GetCharacterDataById(string id) => Characters.GetValueOrDefault(id);

    public WeaponData? GetWeaponData(string id) => WeaponsData.GetValueOrDefault(id);

    public WeaponData? GetDefaultWeaponData() => GetWeaponData("Default");

    public IReadOnlyList<UpgradeSequence> GetUpgradeSequences() => _upgradeSequences ??= _assets.LoadAll<UpgradeSequence>(UpgradeSequence.Folder);

    public IReadOnlyDictionary<string, ItemInventorySkillData> GetItemInventorySkillData()
        => _itemSkills ??= ById<ItemInventorySkillData>(ItemInventorySkillData.Folder, static data => data.Id);

    public ItemInventorySkillData? GetItemInventorySkillData(string id)
        => GetItemInventorySkillData().GetValueOrDefault(id)
            ?? ReportMissing<ItemInventorySkillData>($"GetItemInventorySkillData error : not found for id =  {id}");

    public Picture? GetIcon(string id)
        => id.Length == 0 ? null : _assets.Load<Picture>($"{Icons}/{id}") ?? ReportMissing<Picture>($"GetIcon error : not found icon {id}");

    public Picture? GetIconItems(string id)
        => id.Length == 0 ? null : _assets.Load<Picture>($"{Items}/{id}") ?? ReportMissing<Picture>($"GetIconItems error : not found icon {id}");

    /// <summary>The music of the home island.</summary>
    public MusicTrackData? mainTheme => _assets.Load<MusicTrackData>(MusicTrackData.Folder + "/mainTheme");

    /// <summary>The music of the enemy islands.</summary>
    public MusicTrackData? battleTheme => _assets.Load<MusicTrackData>(MusicTrackData.Folder + "/battleTheme");

    public SoundData GetSoundData() => _assets.Require<SoundData>(SoundData.Path);

    public RarityItemData? GetRarityData(string rarity) => RarityData.FirstOrDefault(data => data.Rarity == rarity);

    public int GetRarityIndex(string rarity)
        => RarityData.Index().Where(data => data.Item.Rarity == rarity).Select(static data => data.Index).FirstOrDefault(-1);

    public SlotItemData? GetSlotItemData(string slot) => SlotItemData.FirstOrDefault(data => data.Type == slot);

    /// <summary>Returns the language key for the caption of a kind of mission.</summary>
    public string GetMissionCaptionTemplate(string missionType)
    {
        if (GetMissionsData().MissionTypeInfos.Find(info => info.AllowedMissionTypes == missionType) is { } info)
            return info.CaptionTemplate;
        _log.Error($"GetMissionCaptionTemplate error not found for missionType = {missionType}");
        return "";
    }

    /// <summary>Returns null for an empty or unknown id.</summary>
    public CurrencyAmount? DeserializeCurrencyAmount(string id, int amount)
    {
        if (id.Length == 0)
            return null;
        if (GetCurrencyData(id) is { } currency)
            return new CurrencyAmount(currency, amount);
        _log.Error($"DeserializeCurrencyAmount error not found CurrencyData for id = {id}{Suggestion.For(id, CurrencyData.Keys)}");
        return null;
    }

    public void DeserializeAndAddCurrencyAmount(string id, int amount, List<CurrencyAmount> amounts)
    {
        if (DeserializeCurrencyAmount(id, amount) is { } known)
            amounts.Add(known);
    }

    /// <summary>Completes an amount that was read from text and has only the id of its currency. Returns null if the currency is unknown.</summary>
    public CurrencyAmount? DeserializeCurrencyAmount(CurrencyAmount amount)
        => GetCurrencyData(amount.Id) is { } currency ? new CurrencyAmount(currency, amount.Amount) : null;

    /// <summary>Completes amounts that were read from text, and leaves out those with an unknown currency.</summary>
    public List<CurrencyAmount> DeserializeCurrencyAmounts(IEnumerable<CurrencyAmount> amounts)
        => [.. amounts.Select(DeserializeCurrencyAmount).OfType<CurrencyAmount>()];

    /// <summary>Returns a requirement with its building, which is null for an unknown id.</summary>
    public RequiredBuildingData GetRequiredBuilding(string id, int level) => new(id, level) { Building = GetBuildingData(id) };

    private Dictionary<string, T> ById<T>(string folder, Func<T, string> id) where T : class => _assets.LoadAll<T>(folder).ToDictionary(id);

    private T? ReportMissing<T>(string text) where T : class
    {
        _log.Error($"[GameConfig] {text}");
        return null;
    }
}
