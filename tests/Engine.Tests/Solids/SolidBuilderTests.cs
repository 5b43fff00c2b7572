using Keepshore.Engine.Solids;
using Xunit;

namespace Keepshore.Engine.Tests.Solids;

public sealed class SolidBuilderTests
{
    /// <summary>Without an underside, one sees the ground between the gable and the roof that projects beyond it.</summary>
    [Fact]
    public void BothSlopesOfARoofHaveAnUnderside()
    {
        var roof = new SolidBuilder().Roof(4, 2, 4, 0xffffff, 0xffffff).Build("roof").Vertices.ToArray();
        Assert.All(SolidBuilder.Sides.ToArray(), side => Assert.Contains(roof, vertex => vertex.Normal.Y < -.1f && vertex.Normal.Z * side > .1f));
    }
}
