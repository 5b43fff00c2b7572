/*
 * Checks that SoundDevice.Close returns within ten seconds although the action it is given waits
 * for an event that is not set.
 */
using Keepshore.Desktop.Sounds;
using Xunit;

namespace Keepshore.Desktop.Tests.Sounds;

public sealed class SoundDeviceTests
{
    [Fact]
    public async Task TheProgramEndsThoughTheDeviceDoesNotClose()
    {
        using var answer = new ManualResetEventSlim();
        var closing = Task.Run(() => SoundDevice.Close(answer.Wait), TestContext.Current.CancellationToken);
        try
        {
            await closing.WaitAsync(TimeSpan.FromSeconds(10), TestContext.Current.CancellationToken);
        }
        finally
        {
            // Frees the waiting thread, even if the test fails.
            answer.Set();
        }
    }
}
