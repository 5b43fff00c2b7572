namespace Keepshore.Desktop.Worlds;

/// <summary>Which figures a pass takes.</summary>
internal interface IFigureTest
{
    bool Takes(Figure figure);
}
