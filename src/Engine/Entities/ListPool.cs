namespace Keepshore.Engine.Entities;

/// <summary>Lists on loan: dispose the loan to give the list back.</summary>
public sealed class ListPool<T>
{
    private readonly Stack<List<T>> _spares = new();

    public Loan Borrow(out List<T> list)
    {
        list = _spares.Count > 0 ? _spares.Pop() : [];
        return new Loan(this, list);
    }

    public readonly struct Loan(ListPool<T> pool, List<T> list) : IDisposable
    {
        public void Dispose()
        {
            list.Clear();
            pool._spares.Push(list);
        }
    }
}
