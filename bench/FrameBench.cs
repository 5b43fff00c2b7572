/*
 * Measures two ways of drawing the same home with BenchmarkDotNet. Each benchmark has its own
 * setup and cleanup, tied to it by Target, because each opens a window of its own. Both setups
 * call Prepare, so that the screen size and the time played match. OpenBare then collects the
 * visible solids once, and Bare only draws that fixed list, while Game has the real window draw
 * complete frames.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Keepshore.Desktop.Canvases;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Solids;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;
using Raylib_cs;

namespace Keepshore.Bench;

/// <summary>
/// Compares a frame of a late game at home, with its steps, people and canvases, with a lower limit: only the visible solids, with one library call for all
/// copies of a solid, one light and no shadow. Needs a display.
/// </summary>
[InProcess]
[MemoryDiagnoser]
public class FrameBench
{
    private const int Width = 1280, Height = 720;

    /// <summary>
    /// Takes the transform as an attribute per copy, so that one call can draw a solid in many
    /// places.
    /// </summary>
    private const string BareVertex = """
        #version 330
        in vec3 vertexPosition; in vec3 vertexNormal; in vec4 vertexColor; in mat4 instanceTransform;
        uniform mat4 mvp;
        out vec3 normal; out vec4 colour;
        void main()
        {
            normal = mat3(instanceTransform) * vertexNormal;
            colour = vertexColor;
            gl_Position = mvp * instanceTransform * vec4(vertexPosition, 1.0);
        }
        """;

    /// <summary>
    /// Brightness runs from 0.45 on faces turned away from the light to 1 on those that face it.
    /// </summary>
    private const string BareFragment = """
        #version 330
        in vec3 normal; in vec4 colour;
        out vec4 result;
        void main() { result = vec4(colour.rgb * (0.45 + 0.55 * max(dot(normalize(normal), normalize(vec3(0.55, 1.0, -0.42))), 0.0)), 1.0); }
        """;

    private readonly WindowlessGame _home = PreparedGame.LateGame.Begin(new MemoryFileStore());
    /// <summary>
    /// One mesh for each visible solid, with the transforms of all its copies.
    /// </summary>
    private readonly List<(Mesh Mesh, Matrix4x4[] Places)> _meshes = [];
    private Material _material;
    private NativeWindow? _native;
    private Fonts? _fonts;
    private GameWindow? _window;

    [GlobalSetup(Target = nameof(Bare))]
    public unsafe void OpenBare()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // The window creates the graphics context, without which the shader and the meshes below
        // can't be loaded.
        Raylib.InitWindow(Width, Height, "Bare");
        _material = Raylib.LoadMaterialDefault();
        _material.Shader = Raylib.LoadShaderFromMemory(BareVertex, BareFragment);
        // DrawMeshInstanced passes the transforms to the attribute stored at this index, so it has
        // to point to instanceTransform.
        _material.Shader.Locs[(int)ShaderLocationIndex.MatrixModel] = Raylib.GetShaderLocationAttrib(_material.Shader, "instanceTransform");
        // Has to run before the view is read, since size and steps can change what the camera
        // sees.
        Prepare();
        var (view, places) = (_home.Loop.Cameras.View, new Dictionary<Solid, List<Matrix4x4>>());
        foreach (var model in _home.Loop.Scene.Live<Engine.Solids.Model>())
        {
            var (centre, radius) = model.Ball;
            // Skips what the camera's layers leave out and what lies outside its view, judged by
            // the ball around the model.
            if (!view.Layers.Overlap(model.Object.Layer) || !view.Sees(centre, radius))
                continue;
            if (!places.TryGetValue(model.Solid, out var same))
                places.Add(model.Solid, same = []);
            // System.Numerics keeps the translation in the last row, but Raylib expects it in the
            // last column, hence the transposition here and in Bare.
            same.Add(Matrix4x4.Transpose(model.Transform.World));
        }
        foreach (var (solid, same) in places)
            _meshes.Add((Upload(solid), [.. same]));
    }

    [GlobalSetup(Target = nameof(Game))]
    public void OpenGame()
    {
        Prepare();
        _fonts = new Fonts();
        _native = new NativeWindow(new WindowOptions("Game", Width, Height, IsScripted: true));
        _window = new GameWindow(_home.Loop, _native, _fonts);
    }

    [Benchmark(Baseline = true)]
    public void Bare()
    {
        var view = _home.Loop.Cameras.View;
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Color.SkyBlue);
        // Draws what is already batched before the state and the matrices change. The matrices
        // have to be set after BeginDrawing, which resets the model view.
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthTest();
        Rlgl.SetCullFace(0);
        Rlgl.SetMatrixModelView(Matrix4x4.Transpose(view.ToEye));
        Rlgl.SetMatrixProjection(Matrix4x4.Transpose(view.ToClip));
        foreach (var (mesh, places) in _meshes)
            Raylib.DrawMeshInstanced(mesh, _material, places, places.Length);
        Rlgl.DisableDepthTest();
        Raylib.EndDrawing();
    }

    [Benchmark]
    public void Game() => _window!.DrawFrame();

    [GlobalCleanup(Target = nameof(Bare))]
    public void CloseBare() => Raylib.CloseWindow();

    [GlobalCleanup(Target = nameof(Game))]
    public void CloseGame()
    {
        // The game window goes first, since it uses the fonts and the native window.
        _window!.Dispose();
        _fonts!.Dispose();
        _native!.Dispose();
    }

    private static Mesh Upload(Solid solid)
    {
        // The vertices have no index, and each three in a row form a triangle, so 36 vertices make
        // 12.
        var mesh = new Mesh(solid.Vertices.Length, solid.Vertices.Length / 3);
        mesh.AllocVertices();
        mesh.AllocNormals();
        mesh.AllocColors();
        for (int i = 0; i < solid.Vertices.Length; i++)
        {
            ref readonly var vertex = ref solid.Vertices[i];
            mesh.VerticesAs<Vector3>()[i] = vertex.Position;
            mesh.NormalsAs<Vector3>()[i] = vertex.Normal;
            // Copies the colours as they lie in memory, so Colour needs the layout of Raylib's
            // four bytes per vertex.
            mesh.ColorsAs<Colour>()[i] = vertex.Colour;
        }
        Raylib.UploadMesh(ref mesh, false);
        return mesh;
    }

    private void Prepare()
    {
        // Set before the wait, so that the steps already run with the size of the windows.
        _home.Loop.Screen.Size = new Vector2(Width, Height);
        _home.Player.Wait(5);
    }
}
