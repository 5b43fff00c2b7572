namespace Keepshore.Engine.Navigation;

/// <summary>
/// The grid points that a wave visits next, ordered roughly by length, which is their distance from the wave's start. They wait in a
/// ring of bins, each for a small range of lengths. The lengths that wait at one time never differ by more than the ring holds.
/// </summary>
internal sealed class WaitingPoints
{
    private const float BinSize = GroundMap.CellSize / 4;
    private const int Bins = 128;
    private const int None = -1;

    private readonly int[] _first = new int[Bins];
    private (int Point, int Next)[] _entries = new (int, int)[2048];
    private int _firstFree;
    private int _used;
    private int _count;
    private int _bin;

    public void Clear()
    {
        Array.Fill(_first, None);
        _firstFree = None;
        _used = _count = _bin = 0;
    }

    public void Add(int point, float length)
    {
        int entry = _firstFree;
        if (entry != None)
            _firstFree = _entries[entry].Next;
        else
            entry = _used++;
        if (entry == _entries.Length)
            Array.Resize(ref _entries, entry * 2);
        ref int first = ref _first[Math.Max(_bin, (int)(length / BinSize)) % Bins];
        _entries[entry] = (point, first);
        first = entry;
        _count++;
    }

    public bool TryTake(out int point)
    {
        point = None;
        if (_count == 0)
            return false;
        while (_first[_bin % Bins] == None)
            _bin++;
        ref int first = ref _first[_bin % Bins];
        int entry = first;
        (point, first) = _entries[entry];
        _entries[entry].Next = _firstFree;
        _firstFree = entry;
        _count--;
        return true;
    }
}
