/*
 * Checks how the default view maps world points to the screen and back, and which balls and boxes
 * it takes as visible. Screen places have Y upwards, and a depth is needed to turn one back into a
 * world point, unless the ground supplies it.
 */
using System.Numerics;
using Keepshore.Engine.Display;
using Keepshore.Engine.Solids;
using Xunit;

namespace Keepshore.Engine.Tests.Cameras;

public sealed class ViewTests
{
    private readonly View _view = new();

    [Theory]
    [InlineData(0, 0, 0, "middle middle ahead")]
    [InlineData(5, 0, 0, "right middle ahead")]
    [InlineData(-5, 0, 0, "left middle ahead")]
    [InlineData(0, 4, 0, "middle upper ahead")]
    [InlineData(0, 0, 9, "middle upper ahead")]
    [InlineData(0, 0, -9, "middle lower ahead")]
    [InlineData(40, 0, -60, "right lower behind")]
    public void TheScreenShowsRightAsRightAndFarAsUp(float x, float y, float z, string expected)
    {
        var point = _view.ToScreen(new Vector3(x, y, z));

        var offset = point.Place - _view.Size / 2;
        string across = MathF.Abs(offset.X) < 1 ? "middle" : offset.X > 0 ? "right" : "left";
        // The margins differ: a point counts as the middle within 1 across, but within 60 up or
        // down.
        string up = MathF.Abs(offset.Y) < 60 ? "middle" : offset.Y > 0 ? "upper" : "lower";
        Assert.Equal(expected, $"{across} {up} {(point.IsAhead ? "ahead" : "behind")}");
    }

    [Fact]
    public void AScreenPointConvertsBackToItsWorldPoint()
    {
        var world = new Vector3(3, 0, 6);
        var point = _view.ToScreen(world);

        Assert.True(Vector3.Distance(world, _view.ToWorld(point.Place, point.Depth)) < .01f);
        // The world point lies at height 0, so the search for the ground must find it again; a
        // place far above the picture meets no ground and gives null.
        Assert.True(Vector3.Distance(world, _view.ToGround(point.Place)!.Value) < .01f);
        Assert.Null(_view.ToGround(new Vector2(640, 5000)));
    }

    [Theory]
    [InlineData(0, 0, 0, true)]
    [InlineData(60, 0, 0, false)]
    [InlineData(0, 0, -40, false)]
    [InlineData(0, 17, -25, false)]
    [InlineData(0, 0, 900, false)]
    public void OnlyBallsAndBoxesInTheViewAreSeen(float x, float y, float z, bool seen)
    {
        var place = new Vector3(x, y, z);
        Assert.Equal(seen, _view.Sees(place, 1));
        // The box reaches 1 from its centre along each axis, as the ball does, so both must get
        // the same answer.
        Assert.Equal(seen, _view.Sees(new Bounds(place - Vector3.One, place + Vector3.One)));
    }
}
