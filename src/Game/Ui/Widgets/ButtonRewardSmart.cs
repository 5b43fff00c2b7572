/*
 * Makes a smart button wait for a rewarded advert: the base class handles presses and the
 * countdown, and the overrides here tell it whether an advert is available and how long to count.
 */
using Keepshore.Engine.Logging;
using Keepshore.Game.Shell.Remote;

namespace Keepshore.Game.Ui.Widgets;

/// <summary>A button whose action needs an advert that is ready.</summary>
public sealed class ButtonRewardSmart : ButtonSmartBase
{
    private IPelorin? _pelorin;
    private Log? _log;

    /// <summary>The name of the place where the advert is shown.</summary>
    public string AdPlacement { get; set; } = "";

    /// <summary>
    /// The longer wait wins: 5 configured seconds and 12 until the advert give 12. Both Construct
    /// overloads must have run before this is read.
    /// </summary>
    protected override int SecondsToWait => Math.Max(base.SecondsToWait, _pelorin!.SecondsToRewarded);

    public void Construct(IPelorin pelorin, Log log) => (_pelorin, _log) = (pelorin, log);

    public void SetAdPlacement(string placement) => AdPlacement = placement;

    public override bool CanActivate() => _pelorin?.IsRewardedAvailable(AdPlacement) == true;

    /// <summary>
    /// The base asks this only after CanActivate was false; without a placement no wait starts, and
    /// the log names the button's parents, nearest first.
    /// </summary>
    public override bool CheckAdditionalCondition()
    {
        if (AdPlacement.Length > 0)
            return true;
        string path = "";
        for (var at = Button.Object.Parent; at is not null; at = at.Parent)
            path += " : " + at.Name;
        _log?.Error($"{nameof(ButtonRewardSmart)} error : {nameof(AdPlacement)} is not set path in hierarchy = {path}");
        return false;
    }
}
