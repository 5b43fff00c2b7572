namespace Keepshore.Desktop.Canvases;

/// <summary>A texture with colours multiplied by alpha, its first row at the bottom, as cameras draw it.</summary>
public readonly record struct PictureTexture(uint Id, int Width, int Height);
