/*
 * Declares a component of two contexts that counts its disposals, so that a repeated one shows.
 */
using Keepshore.Engine.Entities;

namespace Keepshore.Engine.Tests.Entities.Sample;

[Forest(3), Harbour(0)]
public sealed class FruitsComponent : IEntityComponent, IDisposable
{
    public List<string> Names = [];
    public int Weight;

    public int Disposed { get; private set; }

    public void Dispose() => Disposed++;
}
