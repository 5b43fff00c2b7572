/*
 * Carries the SaveDestroyedMapGuidValues of a placed object and shows their guid in its text form.
 */
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ecs.World;

namespace Keepshore.Game.Ecs.Components.World;

[Game(66)]
public sealed class SaveDestroyedMapGuidComponent : EpComponent<SaveDestroyedMapGuidValues>
{
    public override string ToString() => $"SaveWhenDestroy: {Values.mapGuid.Guid}";
}
