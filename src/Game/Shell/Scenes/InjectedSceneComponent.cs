using Keepshore.Engine.Objects;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Stands in a level from the first and gets its services before the save is applied.</summary>
public abstract class InjectedSceneComponent : Component;
