/*
 * Declares a component whose text is marked with a plain index, not a primary one.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Engine.Tests.Entities.Sample;

[Forest(1)]
public sealed class KindComponent : IEntityComponent
{
    [Index]
    public string Value = "";
}
