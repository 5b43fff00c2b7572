/*
 * Answers HTTP requests on the loopback address, with the replies left to a derived class through
 * Answer. The constructor finds a port, starts listening and leaves Serve running in the
 * background until Dispose closes the listener.
 */
using System.Net;
using System.Net.Sockets;

namespace Keepshore.Game.Tests;

/// <summary>A real web server on this machine. It answers one request after the other.</summary>
public abstract class LocalServer : IDisposable
{
    private readonly HttpListener _listener = new();

    protected LocalServer()
    {
        // Port 0 lets the system choose a free port. The block gives it up again before the web
        // listener takes it.
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}";
        }
        _listener.Prefixes.Add($"{Address}/");
        _listener.Start();
        _ = Task.Run(Serve);
    }

    public string Address { get; }

    public void Dispose()
    {
        _listener.Close();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Has to finish the response itself, since Serve doesn't close it. The next request waits
    /// until the returned task ends.
    /// </summary>
    protected abstract Task Answer(HttpListenerRequest request, HttpListenerResponse response);

    private async Task Serve()
    {
        // Ends by the exception that GetContextAsync throws once the listener is closed.
        while (true)
        {
            var context = await _listener.GetContextAsync();
            await Answer(context.Request, context.Response);
        }
    }
}
