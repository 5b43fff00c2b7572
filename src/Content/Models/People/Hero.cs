using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;

namespace Keepshore.Content.Models.People;

/// <summary>Where the hero begins in a level.</summary>
public static class Hero
{
    /// <summary>Only a mark: the hero of the skin that the player wears takes its place.</summary>
    public static SceneObject Make() => new("Hero", new CharacterView()) { Tag = Tags.Hero };
}
