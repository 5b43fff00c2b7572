using System.Numerics;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Buildings;

/// <summary>What piles up on a building's pallet.</summary>
/// <param name="Piece">One piece of it.</param>
/// <param name="Sizes">How many measures of the good fit at each level.</param>
public sealed record Pile(string Good, Solid Piece, params IReadOnlyList<float> Sizes)
{
    /// <summary>The side of the ground on which the hero stops to collect.</summary>
    public const float Zone = 2.1f;

    private const int Places = 24;

    /// <summary>They lie closer than they fly.</summary>
    private const float PieceScale = .85f;

    private const float PalletHeight = .11f, SignHeight = 4;

    private static readonly Vector2 Pallet = new(1.45f, 1.05f);

    private static readonly Panel Edge = ZoneSigns.RoundEdgeOn(new Colour(0x7A, 0x4B, 0x12, 0x5E));

    private static readonly Panel Filling = new() { Top = new Colour(0xFF, 0xC9, 0x3C, 0xB0), Bottom = new Colour(0xFF, 0xC9, 0x3C, 0xB0), Rounding = 92, Shine = 0 };

    /// <summary>Of goods that workers and machines bring.</summary>
    public static Pile Of(string good, Solid piece) => new(good, piece, 4, 5, 7, 9, 12, 16);

    /// <param name="place">The middle of the pallet, seen from the building's.</param>
    /// <param name="front">Where the hero stops.</param>
    public OcCollectionZone Make(SceneObject building, Vector2 place, Vector2 front)
    {
        var lying = Lay(building, place);
        var full = MakeFullSign();
        full.Transform.LocalPosition += new Vector3(place.X, 0, place.Y);
        building.Add(full.Object);
        return new OcCollectionZone(Spots.Add(building, "Collect", front, MakeGround(), Zone), lying)
        {
            Good = Good, MaximumAmountMultLevelData = Sizes, UiBuildingFullWarningView = full,
        };
    }

    /// <summary>Only the pieces, on a pallet that stands there.</summary>
    public StockFormation Lay(SceneObject building, Vector2 place)
    {
        var lying = building.Add(LayOut(new StockFormation(), Piece, Pallet, Places, PieceScale));
        lying.Transform.LocalPosition = new Vector3(place.X, PalletHeight, place.Y);
        return lying.Require<StockFormation>();
    }

    /// <summary>Gives a formation its places: as many side by side as the ground bears, then the next layer. Pieces lie flat and show their ends.</summary>
    /// <param name="scale">Of each piece.</param>
    public static SceneObject LayOut(StockFormation formation, Solid piece, Vector2 ground, int places, float scale = 1)
    {
        var lying = new SceneObject("Pile", formation);
        var (size, turn) = (piece.Bounds.Size * scale, Vector3.Zero);
        if (size.Y > size.Z * 1.2f)
            (size, turn.X) = (new Vector3(size.X, size.Z, size.Y), 90);
        if (size.X > size.Z * 1.2f)
            (size, turn.Y) = (new Vector3(size.Z, size.Y, size.X), 90);
        int columns = Math.Max(1, (int)(ground.X / size.X)), rows = Math.Max(1, (int)(ground.Y / size.Z));
        for (int i = 0; i < places; i++)
        {
            int layer = i / (columns * rows), row = i / columns % rows, column = i % columns;
            var cell = new Vector3((column - (columns - 1) / 2f) * size.X, (layer + .5f) * size.Y, (row - (rows - 1) / 2f) * size.Z);
            // Nobody lays things down quite straight.
            var angles = turn + new Vector3(0, i * 37 % 9 - 4, 0);
            var place = lying.Add(new SceneObject("Place"));
            (place.Transform.LocalAngles, place.Transform.LocalScale) = (angles, new Vector3(scale));
            place.Transform.LocalPosition = cell - Vector3.Transform(piece.Bounds.Centre * scale, Transform.Turn(angles));
        }
        return lying;
    }

    private static UiBuildingFullWarningView MakeFullSign()
    {
        var sign = WorldSigns.AtBuilding("Full", 190, 96, SignHeight);
        sign.IsActive = false;
        var word = Texts.Light("", 50);
        sign.Add(new SceneObject("Plate", Rect.Filling(4, 4, 4, 4), new Image(Looks.Tip)));
        sign.Add(new SceneObject("Word", Rect.Filling(10, 8, 10, 8), word));
        return sign.Add(new UiBuildingFullWarningView { LocalizationFields = [new LocalizationItem(word, "pile_full")] });
    }

    private CanvasCollect MakeGround()
    {
        var ground = WorldSigns.OnGround(Zone);
        var filling = new Image(Filling) { Fill = Fill.FromBottom, FillAmount = 0 };
        var (icon, amount) = (Icons.Of(new ModelPicture(() => Piece)), Texts.Light("", 48));
        ground.Add(new SceneObject("Filling", Rect.Filling(8, 8, 8, 8), filling));
        ground.Add(new SceneObject("Edge", Rect.Filling(4, 4, 4, 4), new Image(Edge)));
        ground.Add(new SceneObject("Icon", Rect.At(.5f, .7f, 92, 92), icon)).Transform.LocalScale = new Vector3(1, ZoneSigns.Stretch, 1);
        ground.Add(new SceneObject("Amount", Rect.At(.5f, .24f, 170, 56), amount)).Transform.LocalScale = new Vector3(1, ZoneSigns.Stretch, 1);
        return ground.Add(new CanvasCollect(ground.Add(new UiCurrencyView { icon = icon, textAmount = amount })) { imageProgress = filling });
    }
}
