using Keepshore.Game.Progression;

namespace Keepshore.Game.Shell.Signals;

/// <summary>Completes every active step but its owner.</summary>
public readonly record struct SignalCompleteTutorialSteps(TutorialStep Owner);
