using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Windows.Kit;

/// <summary>The sizes and colours of letters.</summary>
public static class Texts
{
    public const float Big = 46, Normal = 38, Small = 30;

    /// <summary>White with an edge, for coloured grounds and for the world.</summary>
    public static Label Light(string text, float size, Colour outline) => new(text, size) { Outline = outline, OutlineWidth = .16f, Wraps = false };

    public static Label Light(string text = "", float size = Normal) => Light(text, size, Looks.Outline);

    /// <summary>On a window's ribbon.</summary>
    public static Label Title(string text = "") => Light(text, 58, Looks.Blue.Outline);

    /// <summary>Brown on paper.</summary>
    public static Label Dark(string text = "", float size = Normal) => new(text, size) { Tint = Looks.Ink };

    /// <summary>Cream on the dark plates that explain something.</summary>
    public static Label Pale(string text = "", float size = Normal) => new(text, size) { Tint = 0xFFF3D8 };

    public static Label Soft(string text = "", float size = Small) => new(text, size) { Tint = Looks.SoftInk };

    /// <summary>Gives it the words of a key, which then follow the player's language. Until that is known it shows the key.</summary>
    public static Label Says(this Label label, string key)
    {
        label.Text = label.Key = key;
        return label;
    }

    public static Label ToTheLeft(this Label label)
    {
        label.Align = new Vector2(0, .5f);
        return label;
    }

    public static Label ToTheRight(this Label label)
    {
        label.Align = new Vector2(1, .5f);
        return label;
    }
}
