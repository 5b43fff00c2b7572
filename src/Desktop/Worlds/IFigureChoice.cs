namespace Keepshore.Desktop.Worlds;

/// <summary>Which figures a pass takes, and how it shows them.</summary>
internal interface IFigureChoice
{
    bool Takes(Figure figure, out Instance instance);
}
