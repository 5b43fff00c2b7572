using Keepshore.Engine.Canvases.Pictures;

namespace Keepshore.Desktop.Canvases;

/// <summary>Takes the pictures that need the world's drawing: of models, and of what a camera sees.</summary>
public interface IPictureTextures
{
    /// <summary>Asked whenever a canvas with this picture is drawn anew, always before anything is drawn on the screen.</summary>
    PictureTexture? Take(Picture picture);
}
