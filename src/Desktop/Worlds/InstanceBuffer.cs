/*
 * Gathers instances in an array that doubles when full, then copies the used part to a vertex
 * buffer in one call. Clear keeps both allocations for the next round.
 */
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>Collects the instances of a draw list and uploads them to the graphics card at once.</summary>
internal sealed unsafe class InstanceBuffer : IDisposable
{
    private Instance[] _items = new Instance[64];
    private uint _buffer;
    private int _capacity;

    public uint Id => _buffer;
    public int Count { get; private set; }

    public void Clear() => Count = 0;

    public void Add(in Instance instance)
    {
        if (Count == _items.Length)
            Array.Resize(ref _items, Count * 2);
        _items[Count++] = instance;
    }

    public void Upload()
    {
        // The buffer follows the length of the array, not the count: first 64 instances, or 4096
        // bytes, then 128. Growing replaces it, so Id has to be read after the upload.
        if (_capacity < _items.Length)
        {
            if (_buffer != 0)
                Rlgl.UnloadVertexBuffer(_buffer);
            _capacity = _items.Length;
            _buffer = Rlgl.LoadVertexBuffer(null, _capacity * Instance.Size, true);
        }
        fixed (Instance* items = _items)
            Rlgl.UpdateVertexBuffer(_buffer, items, Count * Instance.Size, 0);
    }

    public void Dispose()
    {
        if (_buffer != 0)
            Rlgl.UnloadVertexBuffer(_buffer);
    }
}
