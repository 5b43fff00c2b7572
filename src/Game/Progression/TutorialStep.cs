using Keepshore.Engine.Objects;

namespace Keepshore.Game.Progression;

/// <summary>One thing that the player is shown.</summary>
public abstract class TutorialStep : Component;
