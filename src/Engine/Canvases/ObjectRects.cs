using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

internal static class ObjectRects
{
    extension(SceneObject item)
    {
        /// <summary>The rect of the object; null if it has none or was never active. It needs no search, since a rect is the only component that watches its object.</summary>
        internal Rect? Rect => item.Watcher as Rect;
    }
}
