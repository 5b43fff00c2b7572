namespace Keepshore.Desktop.Canvases;

/// <summary>A texture with premultiplied alpha whose first row is at the bottom, as cameras draw it.</summary>
public readonly record struct PictureTexture(uint Id, int Width, int Height);
