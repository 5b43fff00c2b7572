namespace Keepshore.Engine.Canvases.Layouts;

/// <summary>A component that knows how much room it would like.</summary>
public interface ISized
{
    float Preferred(Axis axis);
}
