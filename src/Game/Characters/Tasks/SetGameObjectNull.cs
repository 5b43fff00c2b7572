/*
 * Resets a link variable to its default once, on entry, whatever scene item type it links to.
 */
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Forgets what a variable names.</summary>
public sealed class SetGameObjectNull<T>(Variable<Link<T>> objectToSet) : Node where T : class, ISceneItem
{
    protected override void OnEnter() => objectToSet.Value = default;
}
