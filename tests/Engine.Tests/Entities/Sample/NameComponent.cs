/*
 * Declares a component whose text is marked as its primary index.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Engine.Tests.Entities.Sample;

[Forest(0)]
public sealed class NameComponent : IEntityComponent
{
    [PrimaryIndex]
    public string Value = "";
}
