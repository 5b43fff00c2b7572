using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

/// <summary>Lets the canvases find the rect of an object quickly.</summary>
internal static class ObjectRects
{
    extension(SceneObject item)
    {
        /// <summary>
        /// The rect of the object; null if it has none or was never active. It needs no search, since a rect is the only component that watches its
        /// object.
        /// </summary>
        internal Rect? Rect => item.Watcher as Rect;
    }
}
