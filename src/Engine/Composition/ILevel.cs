using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Composition;

/// <summary>A place where the game is played. It is kept among the assets, in the folder of all levels, under its name.</summary>
public interface ILevel
{
    /// <summary>A fresh tree of everything that stands there at first.</summary>
    SceneObject Make();
}
