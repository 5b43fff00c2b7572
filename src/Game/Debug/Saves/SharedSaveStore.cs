using System.Text;
using Keepshore.Game.Data.Config;
using Newtonsoft.Json;

namespace Keepshore.Game.Debug.Saves;

/// <summary>Where copies of saves are kept. A task fails with an <see cref="IOException"/> or a <see cref="FormatException"/> that says why.</summary>
public interface ISaveStore
{
    Task<IReadOnlyCollection<string>> GetNames();

    Task<string> Read(string name);

    /// <summary>Writes a copy, and replaces one with the same name.</summary>
    Task Write(string name, string text);
}

/// <summary>A JSON database that testers share over HTTP. Its address is <see cref="GameConfig.debugSaveStoreUrl"/>.</summary>
public sealed class SharedSaveStore(GameConfig config) : ISaveStore, IDisposable
{
    private const int MaxAnswerBytes = 1 << 25;

    private readonly HttpClient _client = new() { MaxResponseContentBufferSize = MaxAnswerBytes };

    /// <summary>Time for a whole answer.</summary>
    public TimeSpan Timeout { get; set; } = TimeSpan.FromSeconds(15);

    public async Task<IReadOnlyCollection<string>> GetNames()
    {
        string answer = await Send(HttpMethod.Get, ".json?shallow=true").ConfigureAwait(false);
        try
        {
            // An empty database answers "null".
            return JsonConvert.DeserializeObject<Dictionary<string, bool>>(answer)?.Keys ?? (IReadOnlyCollection<string>)[];
        }
        catch (JsonException e)
        {
            throw new FormatException("The answer is no list of copies", e);
        }
    }

    public Task<string> Read(string name) => Send(HttpMethod.Get, PathOf(name));

    public async Task Write(string name, string text)
    {
        // A page that asks for a password comes with the status of a success.
        if ((await Send(HttpMethod.Put, PathOf(name), text).ConfigureAwait(false)).TrimStart().StartsWith('<'))
            throw new FormatException("The answer is a web page, so the copy was not kept");
    }

    public void Dispose() => _client.Dispose();

    /// <summary>Escapes the name, so that it can't lead to another path.</summary>
    private static string PathOf(string name) => $"{Uri.EscapeDataString(name)}.json";

    private async Task<string> Send(HttpMethod method, string path, string? json = null)
    {
        if (!Uri.TryCreate($"{config.debugSaveStoreUrl}/DebugSaves/{path}", UriKind.Absolute, out var address)
            || address.Scheme != Uri.UriSchemeHttp && address.Scheme != Uri.UriSchemeHttps)
            throw new FormatException($"{nameof(GameConfig.debugSaveStoreUrl)} is no web address");
        using var request = new HttpRequestMessage(method, address);
        if (json is not null)
            request.Content = new StringContent(json, Encoding.UTF8, "application/json");
        using var end = new CancellationTokenSource(Timeout);
        try
        {
            using var answer = await _client.SendAsync(request, end.Token).ConfigureAwait(false);
            if (answer.StatusCode != System.Net.HttpStatusCode.OK)
                throw new IOException($"StatusCode:\n{(int)answer.StatusCode}");
            return Encoding.UTF8.GetString(await answer.Content.ReadAsByteArrayAsync(end.Token).ConfigureAwait(false));
        }
        catch (OperationCanceledException e)
        {
            throw new IOException($"{address.Authority} did not answer within {Timeout.TotalSeconds:0.#} seconds", e);
        }
        catch (HttpRequestException e)
        {
            throw new IOException(e.Message, e);
        }
    }
}
