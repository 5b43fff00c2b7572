using System.Numerics;
using Keepshore.Desktop.Windows;
using Xunit;

namespace Keepshore.Desktop.Tests.Windows;

public sealed class NativeWindowTests
{
    [Theory]
    [InlineData(1366, 768)]
    [InlineData(1024, 768)]
    [InlineData(1280, 800)]
    [InlineData(1920, 1080)]
    public void TheTitleBarFitsOnTheScreen(int width, int height)
    {
        // Those of Windows, with the taskbar at the top or at the bottom.
        const int TitleBar = 31, Taskbar = 40;
        var size = NativeWindow.Fit(new Vector2(1280, 720), new Vector2(width, height));
        Assert.InRange(size.X, 1024, width);
        Assert.InRange(size.Y, 576, height - 2 * (TitleBar + Taskbar));
    }
}
