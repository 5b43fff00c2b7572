using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Data.Config;

/// <remarks>Finds definitions among the assets. Each feature extends this class by its own, beside their type.</remarks>
public sealed partial class GameConfig
{
    /// <summary>Asset folder of the pictures that tables name, except for the table of gear.</summary>
    public const string Icons = "Icons";

    /// <summary>Asset folder of the pictures that the table of gear names.</summary>
    public const string Items = "Items";

    private readonly Dictionary<Type, object> _found = [];

    public IReadOnlyDictionary<string, CurrencyData> CurrencyData
        => Once(static config => config.ById<CurrencyData>(Data.CurrencyData.Folder, static data => data.Id));

    /// <summary>The music of the home island.</summary>
    public MusicTrackData? mainTheme => Assets.Load<MusicTrackData>(MusicTrackData.Folder + "/mainTheme");

    /// <summary>The music of the enemy islands.</summary>
    public MusicTrackData? battleTheme => Assets.Load<MusicTrackData>(MusicTrackData.Folder + "/battleTheme");

    public CurrencyData? GetCurrencyData(string id) => CurrencyData.GetValueOrDefault(id);

    public SoundData GetSoundData() => Assets.Require<SoundData>(SoundData.Path);

    public Picture? GetIcon(string id) => FindPicture(Icons, id, "GetIcon");

    public Picture? GetIconItems(string id) => FindPicture(Items, id, "GetIconItems");

    /// <summary>Says that there is no such currency or good, and which one was probably meant.</summary>
    public string Unknown(string id) => id.Length == 0 ? "the cell is empty" : $"there is no '{id}'{Suggestion.For(id, CurrencyData.Keys)}";

    /// <summary>Returns null for an empty or unknown id.</summary>
    public CurrencyAmount? DeserializeCurrencyAmount(string id, int amount)
    {
        if (id.Length == 0)
            return null;
        if (GetCurrencyData(id) is { } currency)
            return new CurrencyAmount(currency, amount);
        Log.Error($"DeserializeCurrencyAmount error not found CurrencyData for id = {id}{Suggestion.For(id, CurrencyData.Keys)}");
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

    /// <summary>Makes an object visible only to the cameras that take pictures for windows.</summary>
    public void SetLayerForFor3dView(SceneObject root) => root.SetTreeLayer(Layers.Preview);

    /// <summary>Returns what a feature finds among the assets. It searches at the first call only, so there is one object of each type.</summary>
    internal T Once<T>(Func<GameConfig, T> find) where T : class
    {
        if (!_found.TryGetValue(typeof(T), out object? found))
            _found[typeof(T)] = found = find(this);
        return (T)found;
    }

    /// <summary>Searches a folder, so keep the result with <see cref="Once"/>.</summary>
    internal Dictionary<string, T> ById<T>(string folder, Func<T, string> id) where T : class => Assets.LoadAll<T>(folder).ToDictionary(id);

    private Picture? FindPicture(string folder, string id, string caller)
    {
        if (id.Length == 0)
            return null;
        if (Assets.Load<Picture>($"{folder}/{id}") is { } picture)
            return picture;
        Log.Error($"[GameConfig] {caller} error : not found icon {id}");
        return null;
    }
}
