using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Game.Economy;

/// <summary>What customers have set aside of a stock. Each claim ends when it is disposed or its owner goes, whichever way he goes.</summary>
public sealed class Reservations
{
    private readonly List<(ISceneItem Owner, long Amount)> _claims = [];

    /// <summary>Sets an amount aside for somebody, in place of what he had before.</summary>
    public IDisposable Claim(ISceneItem owner, long amount)
    {
        _claims.RemoveAll(claim => claim.Owner == owner);
        var claim = (owner, amount);
        _claims.Add(claim);
        return Disposable.Create(() => _claims.Remove(claim)).TiedTo(owner);
    }

    /// <param name="but">Whose own claim does not count.</param>
    public long Sum(ISceneItem? but = null)
    {
        long sum = 0;
        foreach (var (owner, amount) in _claims)
            sum += owner == but ? 0 : amount;
        return sum;
    }
}
