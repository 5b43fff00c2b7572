using Keepshore.Content.Models;
using Keepshore.Content.Models.Goods;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Buildings;

/// <summary>The marks of zones on the ground: a dashed edge round a symbol, and in some zones a filling that rises.</summary>
public static class GroundMarks
{
    /// <summary>Scale of symbols and amounts. The camera sees the ground from a low angle, which makes them look flatter.</summary>
    private static readonly Vector3 Stretch = new(1, 1.4f, 1);

    /// <summary>Distance of a price from the left and right edge of its mark, in units of the canvas.</summary>
    private const float FaceMargin = 24;

    private static readonly Colour Gold = Palette.Gold.WithAlpha(.75f), White = Colour.White.WithAlpha(.7f);

    private static readonly RoundedBox NewEdge = Square(new Colour(0x1E, 0x33, 0x12, 0x4E)), NextEdge = Square(new Colour(0x24, 0x66, 0xA4, 0xB4)),
        UseEdge = Square(new Colour(0x7A, 0x43, 0x0A, 0x5A));

    /// <summary>Marks for collecting and serving are round.</summary>
    private static readonly RoundedBox CollectEdge = Round(new Colour(0x7A, 0x4B, 0x12, 0x5E)), ServeEdge = Round(new Colour(0x8A, 0x2E, 0x22, 0x5E));

    private static readonly RoundedBox Filling = Filled(Gold, rounding: 30), RoundFilling = Filled(Gold, rounding: 92);

    /// <summary>Fills during the delay before a mark serves the hero. The paid amount has a filling of its own.</summary>
    private static readonly RoundedBox Pause = Filled(White, rounding: 30), RoundPause = Filled(White, rounding: 92);

    /// <summary>The edges of marks that serve the hero.</summary>
    private static readonly RoundedBox Light = Bright(rounding: 38), RoundLight = Bright(rounding: 99);

    private static readonly RoundedBox SquadEdge = Filled(new Colour(0x1E, 0x33, 0x12, 0x30), rounding: 60);

    /// <summary>Makes the mark for paying for a new building.</summary>
    public static PayableMark New(float size) => Payable(NewEdge, SymbolBook.Hammer, size);

    /// <summary>Makes the mark for a building's next level, which the hero pays for there, or in a window that the mark opens.</summary>
    public static PayableMark Next(float size, bool opensWindow)
        => opensWindow ? Payable(UseEdge, SymbolBook.RiseInWindow, size) : Payable(NextEdge, SymbolBook.Rise, size);

    /// <summary>Makes a mark that opens something, such as a window.</summary>
    public static CanvasTriggerZone Use(Picture symbol, float size)
    {
        var ground = WorldSigns.OnGround(size);
        var light = AddEdge(ground, UseEdge);
        AddSign(ground, symbol);
        return ground.Add(new CanvasTriggerZone { Light = light });
    }

    /// <summary>Makes a mark that fills during the delay before it serves the hero: where a building takes goods or coins, or he takes the building.</summary>
    public static CanvasTriggerZone Take(Picture symbol, float size) => Taking(UseEdge, Pause, symbol, size);

    /// <summary>Makes a mark that fills while the hero stands there, and takes effect when it is full.</summary>
    public static CanvasTriggerZone Stay(Picture symbol, float size)
    {
        var ground = WorldSigns.OnGround(size);
        var light = AddEdge(ground, UseEdge);
        var filling = AddFilling(ground, Filling);
        AddSign(ground, symbol);
        return ground.Add(new CanvasTriggerZone { Light = light, imageProgress = filling });
    }

    /// <summary>Makes the mark where the hero brings goods and serves customers.</summary>
    public static CanvasTriggerZone Serve(float size) => Taking(ServeEdge, RoundPause, SymbolBook.Stall, size);

    /// <summary>Makes the mark where the hero collects a good. Its filling shows how full the pile is.</summary>
    public static CanvasCollect Collect(string good, float size)
    {
        var ground = WorldSigns.OnGround(size);
        var filling = AddFilling(ground, RoundFilling);
        var (icon, amount) = (Icons.Of(new ModelPicture(() => Pieces.Of(good))), Texts.Light(48));
        var light = AddEdge(ground, CollectEdge);
        // Each new amount resets the icon's own scale.
        var face = ground.Add(new SceneObject("Face", Rect.At(.5f, .92f, 92, 92)));
        face.Transform.LocalScale = Stretch;
        face.Add(new SceneObject("Icon", Rect.Filling(), icon));
        ground.Add(new SceneObject("Amount", Rect.At(.5f, .24f, 170, 56), amount)).Transform.LocalScale = Stretch;
        return ground.Add(new CanvasCollect(ground.Add(new UiCurrencyView { icon = icon, textAmount = amount })) { Light = light, imageProgress = filling });
    }

    /// <summary>Makes the ground on which a squad stands, with a padlock on it.</summary>
    public static SceneObject Squad()
    {
        const float Size = 4;
        var (root, ground) = (new SceneObject("Ground"), WorldSigns.OnGround(Size));
        ground.Add(new SceneObject("Edge", Rect.Filling(), new Image(SquadEdge)));
        var padlock = ground.Add(new SceneObject("Lock", Rect.At(.5f, .5f, 130, 130), Icons.Of(SymbolBook.Lock)));
        padlock.Transform.LocalScale = Stretch;
        root.Add(ground);
        root.Add(new SquadGround(ground, padlock));
        return root;
    }

    /// <summary>Makes the footprints that lead the hero onto a mark.</summary>
    public static SceneObject Footprints()
    {
        const int Count = 7;
        const float PrintSize = .82f;
        var (root, prints) = (new SceneObject("Footprints"), new Group[Count]);
        for (int i = 0; i < Count; i++)
        {
            var print = root.Add(WorldSigns.OnGround(PrintSize));
            print.Add(new SceneObject("Print", Rect.Filling(), Icons.Of(SymbolBook.Footprint)));
            // Over the mark to which it leads, whose middle may be nearer to the camera.
            print.Require<Canvas>().Order = 2;
            print.IsActive = false;
            prints[i] = print.Require<Group>();
        }
        root.Add(new Footprints(prints));
        return root;
    }

    /// <summary>
    /// Lays the marks of all zones on the ground, which falls away towards the beaches. In the air, they would hide the hero's legs and seem to be farther
    /// back.
    /// </summary>
    /// <param name="heightAt">Returns the height of the ground at an x and a z.</param>
    public static void Lay(SceneObject level, Func<Vector2, float> heightAt)
    {
        foreach (var zone in level.FindAll<TriggerZone>(alsoInactive: true))
        {
            if (zone.CanvasTriggerZone?.Mark is { } mark)
                Lay(zone.Transform, mark.Rect, heightAt);
        }
    }

    private static void Lay(Transform zone, Rect mark, Func<Vector2, float> heightAt)
    {
        // Farther down is the sea, as below the end of the pier.
        const float MaxGap = 1;
        // Points on each side of the middle. The rim is left out, since its corners are round.
        const int Points = 5;
        var place = zone.Position;
        if (place.Y - HeightAt(0, 0) > MaxGap)
            return;
        float half = mark.Size.X * mark.Transform.LocalScale.X / 2, step = half / (Points + 1);
        // Metres by which the ground rises in a metre.
        float right = (HeightAt(half, 0) - HeightAt(-half, 0)) / (2 * half), back = (HeightAt(0, half) - HeightAt(0, -half)) / (2 * half);
        // On uneven ground, the highest part would cover a mark that lies as low as its middle.
        float height = float.NegativeInfinity;
        for (int i = -Points; i <= Points; i++)
        {
            for (int j = -Points; j <= Points; j++)
                height = MathF.Max(height, HeightAt(i * step, j * step) - step * (i * right + j * back));
        }
        zone.Position = place with { Y = height };
        mark.Transform.LocalRotation = Transform.RotationOf(new Vector3(-AngleOf(back), 0, AngleOf(right))) * mark.Transform.LocalRotation;

        float HeightAt(float x, float z) => heightAt(new Vector2(place.X + x, place.Z + z));

        static float AngleOf(float rise) => float.RadiansToDegrees(MathF.Atan(rise));
    }

    private static CanvasTriggerZone Taking(RoundedBox edge, RoundedBox pause, Picture symbol, float size)
    {
        var ground = WorldSigns.OnGround(size);
        var light = AddEdge(ground, edge);
        var filling = AddFilling(ground, pause);
        AddSign(ground, symbol);
        return ground.Add(new CanvasTriggerZone { Light = light, imagePause = filling });
    }

    private static PayableMark Payable(RoundedBox edge, Picture symbol, float size)
    {
        var ground = WorldSigns.OnGround(size);
        var light = AddEdge(ground, edge);
        var (filling, pause) = (AddFilling(ground, Filling), AddFilling(ground, Pause));
        var face = ground.Add(new SceneObject("Face", Rect.Sized(size * WorldSigns.UnitsPerMetre - 2 * FaceMargin, 0), new PriceLines()));
        face.Transform.LocalScale = Stretch;
        face.Add(new SceneObject("Sign", Rect.Sized(0, 0), Icons.Of(symbol)));
        return new PayableMark(ground, light, filling, pause, ground.Add(new UiCollection<UiCurrencyView>(face, PriceLines.Line)));
    }

    private static Image AddFilling(SceneObject ground, RoundedBox look)
        => ground.Add(new SceneObject("Filling", Rect.Filling(8, 8, 8, 8))).Add(new Image(look) { Fill = Fill.FromBottom, FillAmount = 0 });

    private static void AddSign(SceneObject ground, Picture symbol)
        => ground.Add(new SceneObject("Sign", Rect.At(.5f, .5f, 130, 130), Icons.Of(symbol))).Transform.LocalScale = Stretch;

    /// <returns>The bright edge of a mark that serves the hero.</returns>
    private static SceneObject AddEdge(SceneObject ground, RoundedBox edge)
    {
        ground.Add(new SceneObject("Edge", Rect.Filling(4, 4, 4, 4), new Image(edge)));
        return ground.Add(new SceneObject("Light", Rect.Filling(4, 4, 4, 4), new Image(edge == CollectEdge || edge == ServeEdge ? RoundLight : Light))
            { IsActive = false });
    }

    private static RoundedBox Square(Colour ground)
        => new() { Top = ground, Bottom = ground, Rounding = 38, Shine = 0, Line = Colour.White, LineWidth = 8, Dash = 34, DashGap = 18 };

    private static RoundedBox Round(Colour ground)
        => new() { Top = ground, Bottom = ground, Rounding = 99, Shine = 0, Line = Colour.White, LineWidth = 7, Dash = 26, DashGap = 16 };

    private static RoundedBox Bright(float rounding)
        => new() { Top = Colour.Clear, Bottom = Colour.Clear, Rounding = rounding, Shine = 0, Line = 0xFFE65A, LineWidth = 15 };

    private static RoundedBox Filled(Colour colour, float rounding) => new() { Top = colour, Bottom = colour, Rounding = rounding, Shine = 0 };
}

/// <summary>The mark of a zone with a price.</summary>
/// <param name="Light">The bright edge of a mark that serves the hero.</param>
/// <param name="Filling">Shows the paid part of the price.</param>
/// <param name="Pause">Fills before the hero pays.</param>
public sealed record PayableMark(SceneObject Ground, SceneObject Light, Image Filling, Image Pause, UiCollection<UiCurrencyView> Prices);
