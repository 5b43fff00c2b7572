using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Keepshore.Game.Shell.Analytics;

/// <summary>An event on its way to the publisher. Asking for a parameter that it lacks, or that is of another type, fails.</summary>
internal sealed record SentEvent(string Key, IReadOnlyDictionary<string, object>? Parameters, int LevelNumber)
{
    public string? Text(string name) => (string?)Get(name);

    public int Int(string name) => (int)Get(name);

    public string? AnyText(string name) => Get(name).ToString();

    public string Names() => string.Join(',', All.Keys);

    public string Json() => JsonConvert.SerializeObject(All);

    /// <summary>Some texts as an object, and one more if given.</summary>
    public string Json(string[] names, params ReadOnlySpan<JProperty> more)
        => new JObject([.. names.Select(name => new JProperty(name, Text(name))), .. more]).ToString(Formatting.Indented);

    private IReadOnlyDictionary<string, object> All => Parameters ?? throw new ArgumentException($"{Key} needs parameters");

    private object Get(string name) => All.TryGetValue(name, out object? value) ? value : throw new ArgumentException($"{Key} needs {name}");
}
