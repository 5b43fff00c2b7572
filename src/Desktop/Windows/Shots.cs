using Raylib_cs;

namespace Keepshore.Desktop.Windows;

/// <summary>Takes screenshots of the whole window. Each is written when its frame is complete.</summary>
public sealed class Shots
{
    private readonly string _folder;
    private readonly List<string> _pending = [];

    internal Shots(string folder) => _folder = folder;

    /// <summary>Whether the next frame is written to a file.</summary>
    public bool HasPending => _pending.Count > 0;

    /// <summary>Writes the next frame to NAME.png. Does nothing without a folder.</summary>
    public void Take(string name)
    {
        if (_folder.Length > 0)
            _pending.Add(name);
    }

    internal void Write()
    {
        if (_pending.Count == 0)
            return;
        // A picture that can't be written is not tried again.
        string[] names = [.. _pending];
        _pending.Clear();
        Directory.CreateDirectory(_folder);
        var picture = Raylib.LoadImageFromScreen();
        var missing = names.Select(name => Path.Combine(_folder, name + ".png")).Where(path => !Raylib.ExportImage(picture, path)).ToList();
        Raylib.UnloadImage(picture);
        if (missing.Count > 0)
            throw new IOException($"{string.Join(", ", missing)} could not be written");
    }
}
