using Keepshore.Content.Models;
using Keepshore.Engine.Canvases.Pictures;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Colours and shapes that windows, panels and signs share.</summary>
public static class Looks
{
    public static readonly Colour Ink = 0x5B3D22, SoftInk = 0x94704A, Outline = Palette.Outline, Shade = new(0x12, 0x22, 0x33, 0x96);

    // Numbers on paper: an amount that the player lacks, and one that grows.
    public static readonly Colour Missing = 0xD63A3A, Growing = 0x3B9A2B;

    /// <summary>Outline of the letters on a red badge.</summary>
    public static readonly Colour BadgeOutline = 0x8E2430;

    // Buttons. As a rule, green is for the way on, blue for other choices, gold for gifts, adverts and the shop, and red for closing, refusing and removing.
    public static readonly ButtonLook Green = ButtonLook.Of(0x97E45F, 0x4DB33A, 0x2B6E24, 0x1F5A19);
    public static readonly ButtonLook Blue = ButtonLook.Of(0x74C4FF, 0x3386E6, 0x1D4E96, 0x1C3F6E);
    public static readonly ButtonLook Gold = ButtonLook.Of(0xFFDD62, 0xF59A2A, 0x96560F, 0x7A430A);
    public static readonly ButtonLook Red = ButtonLook.Of(0xFF8F80, 0xE5484D, 0x8E2430, 0x7A1F2A);

    private static readonly Colour PaperTop = 0xFFF9E9, PaperBottom = 0xF8E5BC, PaperRim = 0x8A6238;

    // The panel of the goal: paper, or gold while its reward waits to be taken.
    public static readonly RoundedBox Note = new()
    {
        Top = PaperTop, Bottom = PaperBottom, Rim = PaperRim, RimWidth = 6, Foot = 7, Rounding = 32, Shine = 0, Line = Colour.White, LineWidth = 4,
    };
    public static readonly RoundedBox GoldNote = new()
    {
        Top = 0xFFF6C4, Bottom = 0xFFD874, Rim = 0x96560F, RimWidth = 6, Foot = 7, Rounding = 32, Shine = 0, Line = Colour.White, LineWidth = 4,
    };

    // The background of windows, the hollow in it, and cards in the hollow.
    public static readonly RoundedBox Paper = new()
    {
        Top = PaperTop, Bottom = PaperBottom, Rim = PaperRim, RimWidth = 8, Foot = 10, Rounding = 48, Shine = 0, Line = Colour.White, LineWidth = 5,
    };
    public static readonly RoundedBox Hollow = new() { Top = 0xE3C68E, Bottom = 0xEFD9AA, Rounding = 30, Shine = 0, Line = 0xD2B075, LineWidth = 4 };
    public static readonly RoundedBox Card = new() { Top = 0xFFFEF8, Bottom = 0xFFF0D0, Rim = 0xC59F63, RimWidth = 3, Foot = 5, Rounding = 24, Shine = 0 };
    public static readonly RoundedBox ChosenCard = new()
    {
        Top = 0xF2FFE0, Bottom = 0xCDF09C, Rim = 0x5DA83A, RimWidth = 5, Foot = 5, Rounding = 24, Shine = 0,
    };

    /// <summary>Reddens a card whose amount isn't enough.</summary>
    public static readonly RoundedBox Lack = new()
    {
        Top = new Colour(0xFF, 0x8F, 0x80, 0x90), Bottom = new Colour(0xE5, 0x48, 0x4D, 0x90), Rounding = 18, Shine = 0,
    };

    // Drawn over items: a frame on a chosen one, and a veil on one that can't be chosen.
    public static readonly RoundedBox Chosen = new() { Top = Colour.Clear, Bottom = Colour.Clear, Rounding = 28, Shine = 0, Line = 0x5DA83A, LineWidth = 10 };
    public static readonly RoundedBox Veil = new()
    {
        Top = new Colour(0x4E, 0x3D, 0x31, 0xB0), Bottom = new Colour(0x4E, 0x3D, 0x31, 0xB0), Rounding = 28, Shine = 0,
    };

    /// <summary>Outline round a button that a goal points at.</summary>
    public static readonly RoundedBox Glow = new() { Top = Colour.Clear, Bottom = Colour.Clear, Rounding = 46, Shine = 0, Line = 0xFFD84A, LineWidth = 12 };

    /// <summary>As <see cref="Missing"/>, for numbers on dark or coloured plates.</summary>
    public static readonly Colour MissingOnDark = 0xFF9A8C;

    /// <summary>For what the player has, beside a price on dark or coloured plates.</summary>
    public static readonly Colour HeldOnDark = 0xCFC3AE;

    /// <summary>For names on dark plates.</summary>
    public static readonly Colour GoldOnDark = 0xFFD766;

    // The ribbon behind a window's title, and its ends.
    public static readonly RoundedBox Ribbon = new() { Top = 0x5AAEF5, Bottom = 0x2C74CF, Rim = 0x1D4786, RimWidth = 6, Foot = 8, Rounding = 30, Shine = .25f };
    public static readonly RoundedBox RibbonEnd = new() { Top = 0x265FA8, Bottom = 0x1F5193, Rim = 0x1D4786, RimWidth = 5, Foot = 5, Rounding = 16, Shine = 0 };

    // Plates of dark wood: for numbers, and for explanations.
    public static readonly RoundedBox Pill = new() { Top = 0x6B5646, Bottom = 0x4E3D31, Rim = Outline, Foot = 5, Rounding = 99, Shine = .14f };
    public static readonly RoundedBox Tip = new() { Top = 0x57463A, Bottom = 0x43352B, Rim = Outline, RimWidth = 4, Foot = 5, Rounding = 24, Shine = 0 };

    public static readonly RoundedBox DarkTrack = new() { Top = 0x3D3027, Bottom = 0x5C4A3C, Rim = Outline, Foot = 4, Rounding = 99, Shine = 0 };
    public static readonly RoundedBox LightTrack = new()
    {
        Top = 0xCDB07A, Bottom = 0xDEC592, Rim = 0xA98850, RimWidth = 3, Foot = 2, Rounding = 99, Shine = 0,
    };

    /// <summary>Track of a second bar that lies over the first.</summary>
    public static readonly RoundedBox ClearTrack = new() { Top = Colour.Clear, Bottom = Colour.Clear, Rounding = 99, Shine = 0 };

    public static readonly RoundedBox GreenFill = new() { Top = 0x9CE866, Bottom = 0x4DB33A, Rounding = 99, Shine = .35f };
    public static readonly RoundedBox GoldFill = new() { Top = 0xFFE27A, Bottom = 0xF2A02E, Rounding = 99, Shine = .35f };
    public static readonly RoundedBox BlueFill = new() { Top = 0x86D2FF, Bottom = 0x3386E6, Rounding = 99, Shine = .35f };

    /// <summary>The handle of switches and sliders.</summary>
    public static readonly RoundedBox Knob = new() { Top = 0xFFFFFF, Bottom = 0xE4ECF5, Rim = 0x6C7A8C, Foot = 4, Rounding = 99, Shine = 0 };
    public static readonly RoundedBox SwitchTrack = new()
    {
        Top = 0xF2F2F2, Bottom = 0xFFFFFF, Rim = 0x5B4A3A, RimWidth = 4, Foot = 3, Rounding = 99, Shine = 0,
    };
    public static readonly Colour SwitchOn = 0x62C543, SwitchOff = 0xB9A58A;

    public static readonly RoundedBox OpenTab = new() { Top = PaperTop, Bottom = 0xFFF3D8, Rim = PaperRim, RimWidth = 6, Foot = 0, Rounding = 28, Shine = 0 };
    public static readonly RoundedBox ClosedTab = new()
    {
        Top = 0xD9B67C, Bottom = 0xC39B5E, Rim = PaperRim, RimWidth = 6, Foot = 0, Rounding = 28, Shine = .15f,
    };

    public static readonly RoundedBox LevelDisc = new()
    {
        Top = 0x6BBEFF, Bottom = 0x2F7FE0, Rim = Outline, RimWidth = 7, Foot = 4, Rounding = 99, Shine = .2f,
    };
    public static readonly RoundedBox RedBadge = new()
    {
        Top = 0xFF7A70, Bottom = 0xE23B44, Rim = 0xFFFFFF, RimWidth = 4, Foot = 2, Rounding = 99, Shine = .2f,
    };
    public static readonly RoundedBox GreenBadge = new()
    {
        Top = 0x97E45F, Bottom = 0x3FA02F, Rim = 0xFFFFFF, RimWidth = 4, Foot = 2, Rounding = 99, Shine = .2f,
    };

    /// <summary>Frames of items, from common to the rarest. Each is darker than the metal of the items in it.</summary>
    public static readonly RoundedBox[] Rarities =
    [
        Slot(0xA9B5C4, 0x74829A, 0x4D5A70), Slot(0x64AEEF, 0x2D68B8, 0x1C4580), Slot(0xA873E2, 0x6B38AE, 0x44207A), Slot(0xE8962A, 0xB5600F, 0x743A06),
    ];

    private static RoundedBox Slot(Colour top, Colour bottom, Colour rim)
        => new()
        {
            Top = top, Bottom = bottom, Rim = rim, RimWidth = 6, Foot = 6, Rounding = 28, Shine = 0, Line = Colour.White.WithAlpha(.55f), LineWidth = 5,
        };
}
