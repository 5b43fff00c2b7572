using System.Numerics;

namespace Keepshore.Engine.Cameras;

/// <summary>A point of the world as it lies on the screen. Behind the camera it still tells on which side.</summary>
public readonly record struct ScreenPoint(Vector2 Place, float Depth)
{
    public bool IsAhead => Depth > 0;
}
