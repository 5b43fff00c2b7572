using Keepshore.Engine.Canvases.Pictures;
using static Keepshore.Content.Symbols.SymbolShapes;

namespace Keepshore.Content.Symbols;

/// <summary>
/// The symbols of buttons, windows and marks. Tables name some that no code uses (<see cref="Definitions.IconAssets"/>). Goods have no symbols: pictures of
/// their models are used.
/// </summary>
public static class SymbolBook
{
    private static readonly Colour White = 0xFFFFFF, Cream = 0xFFF6DF, Steel = 0xB9C6D6, Pale = 0xE4ECF5;
    private static readonly Colour Gold = 0xFFC93C, Honey = 0xF2A02B, Sun = 0xFFE48A, Red = 0xEB4F55, Rose = 0xFF8A86;
    private static readonly Colour Green = 0x5DBB35, Lime = 0x9BE865, Blue = 0x3F8FE8, Sky = 0x8CC8FF, Leather = 0xC47A3C, Wood = 0x5B3D22;

    private const string Sole = "M50 5C67 5 72 20 71 34C70 47 67 54 66 61H35C33 54 29 45 29 31C29 15 37 5 50 5Z",
        Heel = "M34 70H67C68 85 63 95 50 95C38 95 33 85 34 70Z";

    public static readonly Symbol Gear = Of("gear", Soft(Ring(32, 36, 36, 27, 27), Steel, 5),
        Line(Circle(50, 50, 18), Pale, 8), Fill(Circle(50, 50, 11), Ink));

    public static readonly Symbol Cross = Of("cross", [Line("M31 33L69 71M69 33L31 71", Rose, 17), Line("M31 30L69 68M69 30L31 68", White, 16)]);

    public static readonly Symbol Back = Of("back", [Line("M76 52H32M50 30L28 52L50 74", Ink, 17), Line("M76 49H32M50 27L28 49L50 71", White, 15)]);

    public static readonly Symbol Plus = Of("plus", [Line("M50 27V77M25 52H75", Lime, 17), Line("M50 24V74M25 49H75", White, 16)]);

    public static readonly Symbol Tick = Of("tick", [Line("M25 54L43 72L77 34", Green, 18), Line("M25 51L43 69L77 31", Lime, 15)]);

    public static readonly Symbol Lock = Of("lock", [Line("M35 47V34a15 15 0 0 1 30 0V47", Steel, 10), .. Soft("M27 49H73V80H27Z", Honey, 10)],
        Line("M29 51H71V60H29Z", Gold, 8), Fill("M29 51H71V60H29Z", Gold), Line("M50 62V71", Wood, 9));

    public static readonly Symbol Clock = Of("clock", Soft(Circle(50, 50, 34), Blue),
        Fill(Circle(50, 50, 27), Cream), Line("M50 34V51L61 58", Ink, 7));

    /// <summary>Points up.</summary>
    public static readonly Symbol Arrow = Of("arrow", Soft("M50 19L80 50H63V80H37V50H20Z", Green, 8),
        Line("M50 23L72 46H59V60", Lime, 6));

    /// <summary>The arrow on a key; points up.</summary>
    public static readonly Symbol ArrowKey = new("arrowkey", 100, 100, Line("M50 76V26M27 48L50 24L73 48", Ink, 13));

    /// <summary>The stick of a gamepad.</summary>
    public static readonly Symbol Stick = Of("stick", [.. Soft(Circle(50, 50, 36), Steel), Fill(Circle(50, 50, 29), Ink), .. Soft(Circle(50, 46, 20), Pale, 4)],
        Line("M50 36V56M40 46H60", Steel, 5));

    /// <summary>Stands between what something is now and what it becomes.</summary>
    public static readonly Symbol Becomes = Of("becomes", Soft("M32 23L78 50L32 77Z", Green, 12), Line("M34 30L66 49", Lime, 7));

    public static readonly Symbol Postcard = Of("postcard", Soft("M19 30H81V72H19Z", Cream, 9), Fill("M24 35H52V67H24Z", Sky), Fill("M24 55H52V67H24Z", Blue),
        Fill(Circle(33, 44, 5), Gold), Fill("M62 35H76V48H62Z", Red), Line("M59 57H76M59 65H70", Leather, 4));

    /// <summary>A crossed-out boat, for notes that no longer appear.</summary>
    public static readonly Symbol NoAds = Of("noads",
        [.. Soft("M32 56H68L61 66H39Z", Leather, 4), Fill("M48 30V53H31Z", White), Fill("M52 26V53H68Z", White), Line(Circle(50, 51, 36), Red, 9),
            Line("M25 76L75 26", Red, 9)]);

    /// <summary>Rank and quality. Experience has a blue star, the picture of its currency.</summary>
    public static readonly Symbol Star = Of("star", Soft(Ring(10, 37, 19), Honey, 9), Fill(Ring(10, 35, 17), Gold), Line("M50 22L43 40L27 42", Sun, 5));

    /// <summary>Something that the player hasn't seen yet, or that has just become better.</summary>
    public static readonly Symbol New = Of("new", Soft(Ring(8, 36, 11), Cream, 7), Fill(Ring(8, 22, 8), Sun));

    /// <summary>The points of the daily goals.</summary>
    public static readonly Symbol Points = Of("points", [Line("M40 60L33 80M60 60L67 80", Red, 13), .. Soft(Circle(50, 42, 22), Blue)],
        Fill(Circle(50, 42, 15), Sky), Line("M42 42L48 48L59 36", White, 6));

    /// <summary>The daily goal to start the game.</summary>
    public static readonly Symbol Morning = Of("morning", [Line("M50 16V84M16 50H84M26 26L74 74M74 26L26 74", Honey, 9), .. Soft(Circle(50, 50, 18), Gold)],
        Line("M41 46C42 42 45 40 49 39", Sun, 6));

    /// <summary>The ribbon on a gift.</summary>
    public static readonly Symbol Bow = Of("bow", [.. Soft("M50 50L22 34V66Z", Red, 10), .. Soft("M50 50L78 34V66Z", Red, 10)],
        Fill("M28 42L44 50L28 58Z", Rose), Fill("M72 42L56 50L72 58Z", Rose), Fill(Circle(50, 50, 9), Rose));

    /// <summary>The board with orders beside the trade tent.</summary>
    public static readonly Symbol Board = Of("board", [Line("M32 60V82M68 60V82", Wood, 9), .. Soft("M22 24H78V66H22Z", Leather, 9)],
        Fill("M30 32H46V56H30Z", White), Fill("M54 34H70V60H54Z", Cream), Line("M35 40H41M35 47H41M59 42H65M59 50H65", Ink, 3));

    /// <summary>Shines behind something that the player can take.</summary>
    public static readonly Symbol Rays = new("rays", 100, 100, Fill(Ring(28, 50, 50, 26, 26), Sun));

    public static readonly Symbol Heart = Of("heart", Soft("M50 80C10 54 16 24 34 24C43 24 48 30 50 36C52 30 57 24 66 24C84 24 90 54 50 80Z", Red, 4),
        Line("M29 44C28 38 31 33 36 32", Rose, 7));

    /// <summary>The strength of people, armies and tools. Crossed swords mean a battle.</summary>
    public static readonly Symbol Strength = Of("strength",
        [Line("M50 62V80", Cream, 26), .. Soft("M28 34H72V58L64 66H36L28 58Z", Cream, 12), Line("M30 32V40M43 29V40M57 29V40M70 32V40", Cream, 12)],
        Line("M36.5 28V46M50 26V46M63.5 28V46", Wood, 4), Line("M27 54H52", Wood, 17), Line("M27 54H52", Cream, 10), Line("M39 82H61", Blue, 11));

    /// <summary>The speed of the hero.</summary>
    public static readonly Symbol Boot = Of("boot", [.. Soft("M38 24H59V52C70 54 79 58 79 68H38Z", Leather, 8), Line("M37 76H80", 0x8A5A30, 8)],
        Line("M40 28H57", 0xE0A260, 7), Line("M50 42H57M50 51H57", Cream, 4));

    public static readonly Symbol Lessons = Of("lessons", Soft("M20 32L50 38L80 32V70L50 76L20 70Z", Red, 8),
        Fill("M24 30C34 28 44 30 50 36V70C44 65 34 64 24 66Z", Cream), Fill("M76 30C66 28 56 30 50 36V70C56 65 66 64 76 66Z", White),
        Line("M31 41L42 43M31 51L42 53M69 41L58 43M69 51L58 53", 0xE8CFA0, 4));

    /// <summary>The language of the game.</summary>
    public static readonly Symbol Speech = Of("speech", Soft("M22 26H78V60H52L36 78V60H22Z", Sky, 9), Line("M34 38H66M34 50H56", White, 6));

    /// <summary>The tools for testers.</summary>
    public static readonly Symbol Bug = Of("bug",
        [Line("M28 38L72 74M72 38L28 74M22 56H78", Steel, 6), .. Soft(Circle(50, 58, 17), Red, 4), .. Soft(Circle(50, 34, 8), Steel, 4)],
        Line("M50 46V74", Ink, 4));

    public static readonly Symbol Sound = Of("sound",
        [.. Soft("M20 40H32L50 25V75L32 60H20Z", Steel, 8), Line("M64 38a17 17 0 0 1 0 24M74 27a33 33 0 0 1 0 46", Sky, 7)],
        Line("M22 43H34L46 33", Pale, 6));

    public static readonly Symbol Music = Of("music",
        [Line("M41 70V28L75 21V63", Blue, 8), .. Soft(Circle(33, 71, 9), Blue, 3), .. Soft(Circle(67, 64, 9), Blue, 3)],
        Line("M43 30L73 24", Sky, 5), Fill(Circle(31, 69, 4), Sky), Fill(Circle(65, 62, 4), Sky));

    /// <summary>A screen with lines of vibration.</summary>
    public static readonly Symbol Haptics = Of("haptics",
        [Line("M50 62V75M38 76H62", Steel, 8), .. Soft("M31 30H69V61H31Z", Steel, 9), Line("M18 33L13 41L19 49L14 58M82 33L87 41L81 49L86 58", Gold, 6)],
        Fill("M32 32H68V59H32Z", Sky), Line("M37 38H48", White, 5));

    /// <summary>The way to an island, and the battle there.</summary>
    public static readonly Symbol Flag = Of("flag", [Line("M28 20V82", 0x9A6B42, 8), .. Soft("M31 24C46 16 58 34 78 25V55C58 64 46 46 31 54Z", Red, 5)],
        Line("M36 28C48 24 58 36 73 32", Rose, 6));

    public static readonly Symbol Swords = Of("swords",
        [Line("M27 24L66 66M73 24L34 66", Steel, 10), Line("M56 76L76 56M44 76L24 56", Honey, 8), Line("M70 70L78 79M30 70L22 79", 0x9A6B42, 9)],
        Line("M29 27L58 58M71 27L42 58", White, 4));

    /// <summary>The shop.</summary>
    public static readonly Symbol Shop = Of("shop", [Line("M38 40V32a12 12 0 0 1 24 0V40", Honey, 7), .. Soft("M26 41H74L79 79H21Z", Red, 8)],
        Line("M29 44H71", Rose, 7), Fill("M50 52L54 60L63 61L56 67L58 76L50 71L42 76L44 67L37 61L46 60Z", Cream));

    /// <summary>A place where the hero serves customers.</summary>
    public static readonly Symbol Stall = Of("stall",
        [Line("M28 50V80M72 50V80", 0x8A5A30, 8), Line("M24 66H76", Leather, 10), .. Soft("M28 25H72L81 44V50H19V44Z", Red, 8)],
        Fill("M40 21H60L63 54H37Z", Cream));

    public static readonly Symbol Bag = Of("bag",
        [Line("M42 24a8 8 0 0 1 16 0", 0x8A5A30, 7), Line("M24 56V72M76 56V72", 0x8A5A30, 9), .. Soft("M31 44C31 22 69 22 69 44V79H31Z", Leather, 6)],
        Fill("M29 44C30 22 70 22 71 44C62 54 38 54 29 44Z", 0xE0A260), Fill("M37 60H63V77H37Z", 0x9A5C2C), Line("M39 62H61", 0xE0A260, 6),
        Line("M50 44V55", Gold, 7));

    /// <summary>Points to the upper left.</summary>
    public static readonly Symbol Hand = Of("hand",
        [Line("M27 25L44 53", Cream, 15), Line("M51 41L57 54", Cream, 14), Line("M64 40L68 53", Cream, 14),
        .. Soft("M41 52L72 45L77 72L56 82L38 70L29 59Z", Cream, 9)],
        Line("M53 55L56 62M66 53L68 59", 0xE8CFA0, 4), Line("M60 83L79 73", Blue, 11));

    /// <summary>The print of a boot on the ground; points up.</summary>
    public static readonly Symbol Footprint = new("footprint", 100, 100, Line(Sole, Ink, 9), Line(Heel, Ink, 9), Fill(Sole, White), Fill(Heel, White));

    // Plain white symbols, mostly for the marks on the ground.
    public static readonly Symbol Hammer = new("hammer", 100, 100, Line("M44 44L76 78", White, 13), Line("M26 50L54 24", White, 24));

    /// <summary>A higher level.</summary>
    public static readonly Symbol Rise = new("rise", 100, 100, Line("M22 50L50 26L78 50M22 78L50 54L78 78", White, 13));

    /// <summary>The orders of merchants.</summary>
    /// <summary>A higher level that is sold in a window.</summary>
    public static readonly Symbol RiseInWindow = new("risewindow", 100, 100, Line("M17 22H83V80H17Z", White, 9),
        Line("M34 50L50 36L66 50M34 67L50 53L66 67", White, 9));

    public static readonly Symbol Orders = new("orders", 100, 100, Line("M28 20H72V80H28Z", White, 10), Line("M42 38H58M42 50H58M42 62H52", White, 7));

    public static readonly Symbol Aim = new("aim", 100, 100, Line(Circle(50, 50, 26), White, 10), Line("M50 10V34M50 66V90M10 50H34M66 50H90", White, 10));

    /// <summary>The places where soldiers are trained or hired.</summary>
    public static readonly Symbol Shield = new("shield", 100, 100,
        Line("M50 18C58 26 68 28 78 28C78 56 70 72 50 82C30 72 22 56 22 28C32 28 42 26 50 18Z", White, 11),
        Line("M50 34V64M36 46H64", White, 9));

    public static readonly Symbol Blade = new("blade", 100, 100, Line("M75 24L45 54", White, 14), Line("M31 46L54 69", White, 11),
        Line("M40 62L26 76", White, 11));

    public static readonly Symbol Swap = new("swap", 100, 100, Line("M22 37H74M58 21L76 37L58 53", White, 11), Line("M78 66H26M42 50L24 66L42 82", White, 11));

    /// <summary>A price tag: the market, where the player himself sells and buys goods.</summary>
    public static readonly Symbol Trade = new("trade", 100, 100, Line("M22 52L50 24H76V50L48 78Z", White, 10), Fill(Circle(63, 37, 6), White));

    /// <summary>The list of the town's buildings.</summary>
    public static readonly Symbol House = new("house", 100, 100, Line("M18 52L50 24L82 52M30 48V78H70V48", White, 11));
}
