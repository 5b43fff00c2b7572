using System.Numerics;
using BenchmarkDotNet.Attributes;
using Keepshore.Content.Levels;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Solids;
using Raylib_cs;

namespace Keepshore.Bench;

/// <summary>A frame of the home island against its floor: the same solids by the library's own calls, with one light and no shadow. Needs a display.</summary>
[InProcess]
public class FrameBench
{
    private const int Width = 1280, Height = 720;

    private const string BareVertex = """
        #version 330
        in vec3 vertexPosition; in vec3 vertexNormal; in vec4 vertexColor;
        uniform mat4 mvp; uniform mat4 matModel;
        out vec3 normal; out vec4 colour;
        void main() { normal = mat3(matModel) * vertexNormal; colour = vertexColor; gl_Position = mvp * vec4(vertexPosition, 1.0); }
        """;

    private const string BareFragment = """
        #version 330
        in vec3 normal; in vec4 colour;
        out vec4 result;
        void main() { result = vec4(colour.rgb * (0.45 + 0.55 * max(dot(normalize(normal), normalize(vec3(0.55, 1.0, -0.42))), 0.0)), 1.0); }
        """;

    private readonly GameLoop _loop = new(seed: 1);
    private readonly List<(Mesh Mesh, Matrix4x4 Place)> _meshes = [];
    private Material _material;
    private NativeWindow? _native;
    private GameWindow? _window;

    [GlobalSetup(Target = nameof(Bare))]
    public void OpenBare()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.InitWindow(Width, Height, "Bare");
        _material = Raylib.LoadMaterialDefault();
        _material.Shader = Raylib.LoadShaderFromMemory(BareVertex, BareFragment);
        PlaceIsland();
        var known = new Dictionary<Solid, Mesh>();
        foreach (var model in _loop.Scene.Live<Engine.Solids.Model>())
        {
            if (!known.TryGetValue(model.Solid, out var mesh))
                known.Add(model.Solid, mesh = Upload(model.Solid));
            _meshes.Add((mesh, Matrix4x4.Transpose(model.Transform.World)));
        }
    }

    [GlobalSetup(Target = nameof(Game))]
    public void OpenGame()
    {
        PlaceIsland();
        _window = new GameWindow(_loop, _native = new NativeWindow(new WindowOptions("Game", Width, Height, IsScripted: true)));
    }

    [Benchmark(Baseline = true)]
    public void Bare()
    {
        var view = _loop.Cameras.View;
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Color.SkyBlue);
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthTest();
        Rlgl.SetCullFace(0);
        Rlgl.SetMatrixModelView(Matrix4x4.Transpose(view.ToEye));
        Rlgl.SetMatrixProjection(Matrix4x4.Transpose(view.ToClip));
        foreach (var (mesh, place) in _meshes)
            Raylib.DrawMesh(mesh, _material, place);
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
        _window!.Dispose();
        _native!.Dispose();
    }

    private static Mesh Upload(Solid solid)
    {
        var mesh = new Mesh(solid.Vertices.Length, solid.Vertices.Length / 3);
        mesh.AllocVertices();
        mesh.AllocNormals();
        mesh.AllocColors();
        for (int i = 0; i < solid.Vertices.Length; i++)
        {
            ref readonly var vertex = ref solid.Vertices[i];
            mesh.VerticesAs<Vector3>()[i] = vertex.Position;
            mesh.NormalsAs<Vector3>()[i] = vertex.Normal;
            mesh.ColorsAs<Colour>()[i] = vertex.Colour;
        }
        Raylib.UploadMesh(ref mesh, false);
        return mesh;
    }

    private void PlaceIsland()
    {
        _loop.Scene.Add(new HomeIsland().Make());
        _loop.Step();
    }
}
