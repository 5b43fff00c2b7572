using Keepshore.Engine.Objects;

namespace Keepshore.Game.Progression;

/// <summary>Leads the player through the steps below its object.</summary>
public class TutorialSceneController : Component;
