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
        Directory.CreateDirectory(_folder);
        var picture = Raylib.LoadImageFromScreen();
        foreach (string name in _pending)
        {
            string path = Path.Combine(_folder, name + ".png");
            if (!Raylib.ExportImage(picture, path))
                throw new IOException($"{path} could not be written");
        }
        Raylib.UnloadImage(picture);
        _pending.Clear();
    }
}
