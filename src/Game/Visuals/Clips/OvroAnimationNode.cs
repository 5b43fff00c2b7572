using Keepshore.Engine.Objects;

namespace Keepshore.Game.Visuals.Clips;

/// <summary>Finds what it changes, once, on an object or below it, and returns what brings it in line with a clip's progress, from 0 to 1.</summary>
public delegate Action<float> OvroAnimationNode(SceneObject root);
