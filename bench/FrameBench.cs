using System.Numerics;
using BenchmarkDotNet.Attributes;
using Keepshore.Desktop.Canvases;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Solids;
using Keepshore.UnderFire;
using Raylib_cs;

namespace Keepshore.Bench;

/// <summary>
/// A frame of the game at home, with its steps, people, zones and windows, against its floor: the solids in sight by the library's own
/// calls, with one light and no shadow. Needs a display.
/// </summary>
[InProcess]
[MemoryDiagnoser]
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

    private readonly WindowlessGame _home = new(new MemoryFileStore());
    private readonly List<(Mesh Mesh, Matrix4x4 Place)> _meshes = [];
    private Material _material;
    private NativeWindow? _native;
    private Fonts? _fonts;
    private GameWindow? _window;
    private CanvasRenderer? _canvases;

    [GlobalSetup(Target = nameof(Bare))]
    public void OpenBare()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.InitWindow(Width, Height, "Bare");
        _material = Raylib.LoadMaterialDefault();
        _material.Shader = Raylib.LoadShaderFromMemory(BareVertex, BareFragment);
        Arrive();
        var known = new Dictionary<Solid, Mesh>();
        foreach (var model in _home.Loop.Scene.Live<Engine.Solids.Model>())
        {
            var (centre, radius) = model.Ball;
            if (!_home.Loop.Cameras.View.Sees(centre, radius))
                continue;
            if (!known.TryGetValue(model.Solid, out var mesh))
                known.Add(model.Solid, mesh = Upload(model.Solid));
            _meshes.Add((mesh, Matrix4x4.Transpose(model.Transform.World)));
        }
    }

    [GlobalSetup(Target = nameof(Game))]
    public void OpenGame()
    {
        Arrive();
        _fonts = new Fonts();
        _native = new NativeWindow(new WindowOptions("Game", Width, Height, IsScripted: true));
        _window = new GameWindow(_home.Loop, _native);
        _window.Add(_canvases = new CanvasRenderer(_home.Loop, _fonts, _window.Pictures));
    }

    [Benchmark(Baseline = true)]
    public void Bare()
    {
        var view = _home.Loop.Cameras.View;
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
        _canvases!.Dispose();
        _window!.Dispose();
        _fonts!.Dispose();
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

    private void Arrive()
    {
        _home.Loop.Screen.Size = new Vector2(Width, Height);
        _home.ArriveHome();
        _home.Player.Wait(5);
    }
}
