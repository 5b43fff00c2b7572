using Keepshore.Content.Models.Goods;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Goods.Piles;

namespace Keepshore.Content.Buildings;

/// <summary>The goods that pile up on a building's pallet.</summary>
/// <param name="Sizes">Capacity at each level, as multiples of the good's base amount, or in units with <see cref="IsFixed"/>.</param>
public sealed record Pile(string Good, params IReadOnlyList<float> Sizes)
{
    /// <summary>Side of the zone in which the hero collects the goods, in metres.</summary>
    public const float ZoneSize = 2.1f;

    /// <summary>
    /// Distance that people keep from goods in addition to that from walls, in metres. Otherwise a running hero would put his head into them.
    /// </summary>
    public const float Clearance = .2f;

    private const int Places = 24;

    /// <summary>Pieces in a pile are smaller than flying ones.</summary>
    private const float PieceScale = .85f;

    private const float PalletHeight = .11f, SignHeight = 4;

    /// <summary>Size of a pallet on the ground, in metres.</summary>
    public static readonly Vector2 Pallet = new(1.45f, 1.05f);

    /// <summary>
    /// Returns what keeps people out of goods that lie apart from a building. It is no wider than the pallet, so that the hero gets round it from the
    /// mark in front.
    /// </summary>
    public static Obstacle MakeObstacle() => new(Shape.Box(new Vector3(Pallet.X, 2, Pallet.Y + 2 * Clearance)));

    /// <summary>Whether the capacity depends only on the level of the building, and doesn't grow with the player.</summary>
    public bool IsFixed { get; init; }

    /// <summary>Returns a pile of the usual size, for goods of workers and machines.</summary>
    public static Pile Of(string good) => new(good, 4, 5, 7, 9, 12, 16);

    /// <param name="place">Middle of the pallet, relative to the building's.</param>
    /// <param name="front">Where the hero stops, relative to the building's middle.</param>
    public OcCollectionZone Make(SceneObject building, Vector2 place, Vector2 front)
    {
        var pieces = Lay(building, place);
        var full = MakeFullSign();
        full.Transform.LocalPosition += new Vector3(place.X, 0, place.Y);
        building.Add(full.Object);
        var zone = Spots.AddGiving(building, "Collect", front, GroundMarks.Collect(Good, ZoneSize), ZoneSize);
        return new OcCollectionZone(zone, pieces)
        {
            Good = Good, MaximumAmountMultLevelData = Sizes, ShouldOverrideMaxResourceAmount = !IsFixed, UiBuildingFullWarningView = full,
        };
    }

    /// <summary>Makes only the pieces, without a zone. The pallet already stands there.</summary>
    public StockFormation Lay(SceneObject building, Vector2 place)
    {
        var pieces = new StockFormation();
        building.Add(LayOut(pieces, Pieces.Of(Good), Pallet, Places, PieceScale).At(place.X, PalletHeight, place.Y));
        return pieces;
    }

    /// <summary>Gives a formation its places: as many side by side as fit, then the next layer. Pieces lie flat and show their ends.</summary>
    /// <param name="ground">Size of the ground for the pile, in metres.</param>
    /// <param name="scale">Scale of each piece.</param>
    public static SceneObject LayOut(StockFormation formation, Solid piece, Vector2 ground, int places, float scale = 1)
    {
        var pile = new SceneObject("Pile", formation);
        var (size, turn) = (piece.Bounds.Size * scale, Vector3.Zero);
        if (size.Y > size.Z * 1.2f)
        {
            size = new Vector3(size.X, size.Z, size.Y);
            turn.X = 90;
        }
        if (size.X > size.Z * 1.2f)
        {
            size = new Vector3(size.Z, size.Y, size.X);
            turn.Y = 90;
        }
        int columns = Math.Max(1, (int)(ground.X / size.X)), rows = Math.Max(1, (int)(ground.Y / size.Z));
        for (int i = 0; i < places; i++)
        {
            int layer = i / (columns * rows), row = i / columns % rows, column = i % columns;
            var cell = new Vector3((column - (columns - 1) / 2f) * size.X, (layer + .5f) * size.Y, (row - (rows - 1) / 2f) * size.Z);
            // Turns each piece a little, so that the pile looks laid by hand.
            var angles = turn + new Vector3(0, i * 37 % 9 - 4, 0);
            var place = pile.Add(new SceneObject("Place"));
            place.Transform.LocalAngles = angles;
            place.Transform.LocalScale = new Vector3(scale);
            place.Transform.LocalPosition = cell - Vector3.Transform(piece.Bounds.Centre * scale, Transform.RotationOf(angles));
        }
        return pile;
    }

    private static UiBuildingFullWarningView MakeFullSign()
    {
        var sign = WorldSigns.AtBuilding("Full", 190, 96, SignHeight);
        sign.IsActive = false;
        sign.Add(new SceneObject("Plate", Rect.Filling(4, 4, 4, 4), new Image(Looks.Tip)));
        sign.Add(new SceneObject("Word", Rect.Filling(10, 8, 10, 8), Texts.Light(50).Says("pile_full")));
        return sign.Add(new UiBuildingFullWarningView());
    }
}
