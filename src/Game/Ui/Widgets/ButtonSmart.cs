using Keepshore.Game.Shell;

namespace Keepshore.Game.Ui.Widgets;

/// <summary>A button whose action needs the network.</summary>
public sealed class ButtonSmart : ButtonSmartBase
{
    private IApplicationState? _applicationState;

    public void Construct(IApplicationState applicationState) => _applicationState = applicationState;

    public override bool CanActivate() => _applicationState is { HasInternet: true };
}
