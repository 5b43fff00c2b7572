using Keepshore.Game.Characters.Hints;

namespace Keepshore.Game.Progression.Tutorial;

/// <summary>Shows how to steer until the player does it.</summary>
public sealed class TsSteer : TutorialStep
{
    private IUiJoystickTutorialViewPresenter _help = null!;

    public void Construct(IUiJoystickTutorialViewPresenter help) => _help = help;

    protected override void ActivateStep() => _help.ActivateScreenHelp(Complete);

    protected override void CompleteStep() => _help.EndScreenHelp();
}
