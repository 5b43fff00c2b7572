/*
 * Builds the program for a pair of vertex and fragment shaders on the first request and returns
 * the same one for that pair afterwards. Its users therefore share its uniforms and leave its
 * disposal to the collection. Values go to whichever program is active, so Use has to come before
 * Set, SetHaze and SetTexture.
 */
using System.Numerics;
using System.Text;
using Keepshore.Engine.Atmospheres;
using Keepshore.Engine.Solids;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>The shader programs of a window, shared by everything that draws in it: the driver needs a long time for the first use of each.</summary>
internal sealed class GpuPrograms : IDisposable
{
    private readonly Dictionary<(string Vertex, string Fragment), GpuProgram> _made = [];

    /// <param name="vertexFile">A file in the Shaders folder, as is <paramref name="fragmentFile"/>.</param>
    public GpuProgram Get(string vertexFile, string fragmentFile)
    {
        if (!_made.TryGetValue((vertexFile, fragmentFile), out var program))
            _made.Add((vertexFile, fragmentFile), program = new GpuProgram(vertexFile, fragmentFile));
        return program;
    }

    public void Dispose()
    {
        foreach (var program in _made.Values)
            program.Dispose();
    }
}

/// <summary>A shader program, whose uniforms are set by name.</summary>
internal sealed unsafe class GpuProgram : IDisposable
{
    private readonly Dictionary<string, int> _locations = [];
    private readonly uint _id;

    public GpuProgram(string vertexFile, string fragmentFile)
    {
        fixed (byte* vertex = Source(vertexFile), fragment = Source(fragmentFile))
            _id = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
        // Rlgl reports a failure as 0 or as the id of its own default program, which would draw,
        // but with other shaders.
        if (_id == 0 || _id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The graphics driver cannot compile {vertexFile} with {fragmentFile}");
    }

    /// <summary>Activates this program for the following settings and drawing.</summary>
    public void Use() => Rlgl.EnableShader(_id);

    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);

    public void Set(string name, bool value)
    {
        int number = value ? 1 : 0;
        Set(name, &number, ShaderUniformDataType.Int);
    }

    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);

    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);

    public void Set(string name, Colour value)
    {
        var colour = value.ToVector();
        Set(name, new Vector3(colour.X, colour.Y, colour.Z));
    }

    /// <summary>
    /// System.Numerics keeps a translation in the fourth row, Rlgl in the fourth column.
    /// </summary>
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Location(name), Matrix4x4.Transpose(value));

    public void SetHaze(Atmosphere air)
    {
        Set("haze", air.Haze);
        // The second number is the inverse of the length: haze from 50 to 250 gives 1 / 200 =
        // .005. An end at or before the start counts as a length of .01 and gives 100, so nothing
        // is divided by zero.
        Set("hazeReach", new Vector3(air.HazeStart, 1 / Math.Max(air.HazeEnd - air.HazeStart, .01f), air.HazeLimit));
    }

    /// <summary>Sets the texture that the program reads besides the first one.</summary>
    public void SetTexture(string name, uint texture)
    {
        // The slot is fixed, so a second call replaces the texture of the first. Slot 0 is
        // selected again at the end, because later bindings go to the active slot.
        int slot = 1;
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Set(name, &slot, ShaderUniformDataType.Int);
        Rlgl.ActiveTextureSlot(0);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(_id);

    private void Set(string name, void* value, ShaderUniformDataType type) => Rlgl.SetUniform(Location(name), value, (int)type, 1);

    private int Location(string name)
    {
        if (_locations.TryGetValue(name, out int location))
            return location;
        fixed (byte* text = Encoding.UTF8.GetBytes(name + '\0'))
            location = Rlgl.GetLocationUniform(_id, (sbyte*)text);
        // A name that the program doesn't use has the location -1. It is kept as well, and OpenGL
        // ignores values set there.
        _locations.Add(name, location);
        return location;
    }

    private static byte[] Source(string file)
    {
        using var stream = typeof(GpuProgram).Assembly.GetManifestResourceStream(typeof(GpuProgram), "Shaders." + file)
            ?? throw new InvalidOperationException($"The shader {file} is missing");
        using var reader = new StreamReader(stream);
        // GLSL accepts the version only at the start, so the shader files must not contain it
        // themselves. The zero marks the end of the text for the driver.
        return Encoding.UTF8.GetBytes($"#version 330\n{reader.ReadToEnd()}\0");
    }
}
