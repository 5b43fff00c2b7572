/*
 * Holds the named colours, written as red, green and blue bytes in hex, that models pass to the
 * solid builder. The models here hand them over while their solids are built, so a colour belongs
 * to many shapes at once, and changing one changes them together.
 */
namespace Keepshore.Content.Models;

/// <summary>The colours that models share: warm and clear. None of them is white, so that foam, snow and text stand out.</summary>
public static class Palette
{
    public static readonly Colour Grass = 0x8CCB5A;
    public static readonly Colour GrassDark = 0x7DBD4F;
    public static readonly Colour Sand = 0xF2D9A0;
    public static readonly Colour Path = 0xE9D19A;
    public static readonly Colour Earth = 0xC9A673;

    /// <summary>
    /// The pine uses three of these from bottom to top: LeafDark, Leaf, LeafLight.
    /// </summary>
    public static readonly Colour Leaf = 0x5DB865;
    public static readonly Colour LeafDark = 0x4BA55B;
    public static readonly Colour LeafLight = 0x7FD06F;
    public static readonly Colour Moss = 0x6FAE52;
    public static readonly Colour Bark = 0x8A5F3D;
    public static readonly Colour Wood = 0xA87548;
    public static readonly Colour WoodDark = 0x7A5232;
    public static readonly Colour WoodLight = 0xD9A468;
    /// <summary>
    /// Much lighter than Bark, so that a cut in a trunk can be seen.
    /// </summary>
    public static readonly Colour CutWood = 0xF0CD94;
    public static readonly Colour Sackcloth = 0xE0BE8A;

    /// <summary>
    /// Boulder, its worn stages and its pebbles use Rock, RockDark and Stone, so they match.
    /// </summary>
    public static readonly Colour Rock = 0xA9AEB8;
    public static readonly Colour RockDark = 0x8A8F9C;
    public static readonly Colour Stone = 0xD3D2D0;
    public static readonly Colour StoneWarm = 0xE3D8C4;
    public static readonly Colour Wall = 0xFBEED3;
    public static readonly Colour Iron = 0x5C6373;
    public static readonly Colour IronLight = 0x8B95A8;
    public static readonly Colour Steel = 0xC6D2DE;

    public static readonly Colour Red = 0xE8604A;
    public static readonly Colour RedDark = 0xC24A3A;
    public static readonly Colour Blue = 0x3F83E0;
    public static readonly Colour BlueDark = 0x2F62B5;
    public static readonly Colour Green = 0x58B368;
    public static readonly Colour Orange = 0xF59A3E;
    public static readonly Colour Gold = 0xFFC93C;
    public static readonly Colour GoldDark = 0xE5A01F;
    public static readonly Colour Cream = 0xFFF4DC;
    public static readonly Colour Teal = 0x35C4C0;
    public static readonly Colour Pink = 0xF2739A;
    public static readonly Colour Violet = 0x9A6BD8;

    /// <summary>
    /// Used when a figure is given no skin. It can't be a default argument, because a static field
    /// is not a constant.
    /// </summary>
    public static readonly Colour Skin = 0xF8CBA2;
    public static readonly Colour SkinDark = 0xC98C62;
    /// <summary>
    /// Mixed into a figure's skin for cheeks and nose, so these suit any skin.
    /// </summary>
    public static readonly Colour Cheek = 0xF2A58B;
    public static readonly Colour Hair = 0x7B4A2C;
    public static readonly Colour Bone = 0xEFE3C6;
    public static readonly Colour Ink = 0x3A3038;

    public static readonly Colour Cloud = 0xF6F3EE;
    public static readonly Colour Glass = 0x9ADBF5;
    public static readonly Colour Lamplight = 0xFFE48A;
    public static readonly Colour Ember = 0xFF8A3C;

    /// <summary>The dark edge round symbols, letters and buttons.</summary>
    public static readonly Colour Outline = 0x2E231B;
}
