using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Debug;

/// <summary>Plays as a player does: moves the stick and presses what the screen shows. Call it between steps.</summary>
public sealed class Hands(GameLoop loop)
{
    private const int Mouse = 0;
    private const float Near = .25f;

    private readonly List<Vector3> _way = [];

    public SceneObject Hero => loop.Scene.FindTagged(CharacterView.MainPlayerTag) ?? throw new InvalidOperationException("There is no hero");

    /// <summary>Steers towards a place for one step, round whatever is in the way. True once the hero is there.</summary>
    public bool WalkTo(Vector3 place)
    {
        var at = Hero.Transform.Position;
        bool isThere = Flat(place - at).Length() < Near;
        Steer(isThere ? default : Flat(Next(at, place) - at));
        return isThere;
    }

    /// <summary>Pushes the stick to its edge, or lets it go.</summary>
    public void Steer(Vector2 way) => loop.Input.Frame.PadStick = way == default ? default : Vector2.Normalize(way);

    /// <summary>Puts a finger on the middle of a button. Lift it after a step.</summary>
    public void Press(Widget widget) => Point(widget, isDown: true);

    public void Lift(Widget widget) => Point(widget, isDown: false);

    private static Vector2 Flat(Vector3 way) => new(way.X, way.Z);

    private Vector3 Next(Vector3 from, Vector3 to)
    {
        if (!loop.Navigation.FindPath(from, to, _way))
            return to;
        int next = _way.FindIndex(corner => Flat(corner - from).Length() > Near);
        return next < 0 ? to : _way[next];
    }

    private void Point(Widget widget, bool isDown)
    {
        var middle = widget.Object.Require<Rect>().Centre;
        loop.Input.Frame.SetPointer(Mouse, new Vector2(middle.X, middle.Y), isDown);
    }
}
