using System.Numerics;
using Keepshore.Engine.Display;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>The render states for each kind of drawing, whatever state other code has left.</summary>
internal static class DrawState
{
    public const int CullFront = 0, CullBack = 1;

    /// <summary>For opaque solids. The world is left-handed, so their outer sides count as back faces.</summary>
    public static void Solid(Vector2 size)
    {
        Rlgl.DrawRenderBatchActive();
        Common(size);
        Rlgl.EnableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(CullFront);
    }

    /// <summary>For transparent solids.</summary>
    public static void Faded(Vector2 size)
    {
        Solid(size);
        Blend();
    }

    /// <summary>For transparent things, which solids can hide but which hide nothing themselves.</summary>
    public static void Blended(View view)
    {
        Solid(view.Size);
        Rlgl.DisableDepthMask();
        Blend();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetMatrixProjection(Matrix4x4.Transpose(view.ToClip));
        Rlgl.SetMatrixModelView(Matrix4x4.Transpose(view.ToEye));
    }

    /// <summary>For flat drawing on the screen, from the upper left corner; later drawing is on top.</summary>
    public static void Flat(Vector2 size)
    {
        Rlgl.DrawRenderBatchActive();
        Common(size);
        Rlgl.DisableDepthTest();
        Blend();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(CullBack);
        Rlgl.MatrixMode(MatrixMode.Projection);
        Rlgl.LoadIdentity();
        Rlgl.Ortho(0, size.X, size.Y, 0, 0, 1);
        Rlgl.MatrixMode(MatrixMode.ModelView);
        Rlgl.LoadIdentity();
    }

    private static void Common(Vector2 size)
    {
        Rlgl.Viewport(0, 0, (int)size.X, (int)size.Y);
        Rlgl.DisableScissorTest();
        Rlgl.EnableDepthMask();
        Rlgl.ColorMask(true, true, true, true);
    }

    private static void Blend()
    {
        Rlgl.EnableColorBlend();
        // The library skips a mode that it believes to be active, although other code may have changed it.
        Rlgl.SetBlendMode(BlendMode.Additive);
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }
}
