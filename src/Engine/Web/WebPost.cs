using System.Text;

namespace Keepshore.Engine.Web;

/// <summary>
/// Sends JSON texts to one address. A text that can't be delivered is lost. Callers should send the next one only when <see cref="IsBusy"/> is false.
/// </summary>
public sealed class WebPost : IDisposable
{
    private static readonly TimeSpan RequestTimeout = TimeSpan.FromSeconds(5);

    private readonly Uri _address;
    private readonly HttpClient _client;
    private Task? _running;

    /// <param name="handler">Transports the requests instead of the network.</param>
    /// <exception cref="ArgumentException">The address is not encrypted.</exception>
    public WebPost(Uri address, HttpMessageHandler? handler = null)
    {
        if (address.Scheme != Uri.UriSchemeHttps)
            throw new ArgumentException($"{address} is not an https address");
        _address = address;
        _client = new HttpClient(handler ?? new SocketsHttpHandler()) { Timeout = RequestTimeout };
    }

    public bool IsBusy => _running is { IsCompleted: false };

    public void Send(string json) => _running = SendAsync(json);

    public void Dispose() => _client.Dispose();

    private async Task SendAsync(string json)
    {
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, _address) { Content = new StringContent(json, Encoding.UTF8, "application/json") };
            using var answer = await _client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead).ConfigureAwait(false);
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException)
        {
            // Lost texts don't matter.
        }
    }
}
