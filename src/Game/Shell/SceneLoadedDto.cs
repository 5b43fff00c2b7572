using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Shell;

/// <summary>The objects placed in a level. All who get it share the same lists.</summary>
public sealed class SceneLoadedDto
{
    public List<EntityPresent>? entityPresents;
}
