using Keepshore.Engine.Objects;

namespace Keepshore.Game.Visuals;

/// <summary>A small answer to what the player did: copies of its object play and end by themselves.</summary>
public class FeedbackPlayer : Component;
