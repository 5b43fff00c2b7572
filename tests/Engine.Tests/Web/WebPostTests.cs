/*
 * Checks WebPost against a message handler that records each request and holds its answer back
 * until the test releases it, so nothing goes over the network.
 */
using Keepshore.Engine.Web;
using Xunit;

namespace Keepshore.Engine.Tests.Web;

public sealed class WebPostTests
{
    [Fact]
    public void ATextIsSentOnceAndARefusalCausesNoException()
    {
        var host = new Host();
        using var post = new WebPost(new Uri("https://logs.example/in"), host);
        post.Send("{}");
        Assert.True(post.IsBusy);
        // The unanswered request has kept the post busy until now. Its failure has to clear
        // IsBusy, perhaps on another thread, hence the polling below.
        host.Answer.SetException(new HttpRequestException("refused"));
        Assert.True(SpinWait.SpinUntil(() => !post.IsBusy, TimeSpan.FromSeconds(10)));
        Assert.Equal(["POST https://logs.example/in application/json {}"], host.Requests);
    }

    [Fact]
    public void OnlyEncryptedAddressesAreUsed() => Assert.Throws<ArgumentException>(() => new WebPost(new Uri("http://logs.example")));

    private sealed class Host : HttpMessageHandler
    {
        public List<string> Requests { get; } = [];
        public TaskCompletionSource<HttpResponseMessage> Answer { get; } = new();

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // Reading the body into the recorded line lets one comparison prove method, address,
            // media type, text and the number of requests.
            using var reader = new StreamReader(request.Content!.ReadAsStream(cancellationToken));
            Requests.Add($"{request.Method} {request.RequestUri} {request.Content.Headers.ContentType!.MediaType} {reader.ReadToEnd()}");
            return Answer.Task;
        }
    }
}
