using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters;

/// <summary>Reads variables that name something which may be gone.</summary>
public static class LinkVariableExtensions
{
    extension<T>(Variable<Link<T>> variable) where T : class, ISceneItem
    {
        /// <summary>What the variable names, as long as it exists.</summary>
        public T? Present => variable.Value.Value;
    }
}
