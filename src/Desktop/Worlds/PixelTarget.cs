using System.Numerics;
using Keepshore.Engine.Solids;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>A texture that can be drawn into.</summary>
internal sealed class PixelTarget : IDisposable
{
    private readonly uint _framebuffer = Rlgl.LoadFramebuffer();

    public unsafe PixelTarget(int width, int height, PixelFormat format, bool hasDepth)
    {
        Size = new Vector2(width, height);
        Texture = Rlgl.LoadTexture(null, width, height, format, 1);
        Smooth(Texture);
        Rlgl.EnableFramebuffer(_framebuffer);
        Rlgl.FramebufferAttach(_framebuffer, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (hasDepth)
        {
            uint depth = Rlgl.LoadTextureDepth(width, height, true);
            Rlgl.FramebufferAttach(_framebuffer, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        }
        bool isComplete = Rlgl.FramebufferComplete(_framebuffer);
        End();
        if (isComplete)
            return;
        Dispose();
        throw new InvalidOperationException($"The graphics driver cannot draw into {format}");
    }

    public uint Texture { get; }
    public Vector2 Size { get; }
    public PixelArea Area => new(0, 0, (int)Size.X, (int)Size.Y);

    /// <summary>Interpolates between the pixels of a texture, and repeats its edge beyond it.</summary>
    public static void Smooth(uint texture)
    {
        Rlgl.TextureParameters(texture, Gl.MagnifyFilter, Gl.Linear);
        Rlgl.TextureParameters(texture, Gl.MinifyFilter, Gl.Linear);
        Rlgl.TextureParameters(texture, Gl.WrapAcross, Gl.ClampToEdge);
        Rlgl.TextureParameters(texture, Gl.WrapUp, Gl.ClampToEdge);
    }

    /// <summary>Draws the following solids into it.</summary>
    public void Begin()
    {
        Rlgl.EnableFramebuffer(_framebuffer);
        DrawState.Solid(Size);
    }

    /// <summary>Draws the following solids into a part of it.</summary>
    public void Begin(PixelArea part)
    {
        Begin();
        part.Clip();
    }

    /// <summary>Draws to the window again.</summary>
    public static void End()
    {
        Rlgl.DisableScissorTest();
        Rlgl.DisableFramebuffer();
    }

    public void Dispose()
    {
        // Unloading the framebuffer also frees its depth buffer.
        Rlgl.UnloadFramebuffer(_framebuffer);
        Rlgl.UnloadTexture(Texture);
    }
}

/// <summary>A part of a texture or of the screen, in pixels.</summary>
internal readonly record struct PixelArea(int Left, int Bottom, int Right, int Top)
{
    public int Width => Right - Left;
    public int Height => Top - Bottom;

    /// <summary>Limits the following drawing to this part, until the next <see cref="DrawState"/>.</summary>
    public void Clip()
    {
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(Left, Bottom, Width, Height);
    }

    /// <summary>Returns whether a box lies over this part. The box is in pixels too.</summary>
    public bool Touches(in Bounds box) => box.Min.X - 1 <= Right && box.Max.X + 2 >= Left && box.Min.Y - 1 <= Top && box.Max.Y + 2 >= Bottom;

    /// <summary>Returns the pixels of this part that a box touches, and those next to them, since neighbours are blended. The box is in pixels too.</summary>
    public PixelArea Around(in Bounds box) => new(
        Math.Max((int)box.Min.X - 1, Left), Math.Max((int)box.Min.Y - 1, Bottom),
        Math.Min((int)box.Max.X + 2, Right), Math.Min((int)box.Max.Y + 2, Top));
}
