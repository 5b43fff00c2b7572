using Keepshore.Engine.Objects;

namespace Keepshore.Game.Progression.Tutorial;

/// <summary>Leads the player through the steps below its object.</summary>
public class TutorialSceneController : Component;

/// <summary>One thing that the player is shown.</summary>
public abstract class TutorialStep : Component;

/// <summary>Completes every active step but its owner.</summary>
public readonly record struct SignalCompleteTutorialSteps(TutorialStep Owner);
