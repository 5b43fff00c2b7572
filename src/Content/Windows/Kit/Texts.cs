namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes labels in the sizes and colours that windows, panels and signs share.</summary>
public static class Texts
{
    public const float Big = 46, Normal = 38, Small = 30;

    /// <summary>Makes white text with an outline, for coloured backgrounds and for the world.</summary>
    public static Label Light(float size, Colour outline, string text = "") => new(text, size) { Outline = outline, OutlineWidth = .16f, Wraps = false };

    public static Label Light(float size = Normal, string text = "") => Light(size, Looks.Outline, text);

    /// <summary>Makes the title on a window's ribbon.</summary>
    public static Label Title(string text = "") => Light(58, Looks.Blue.Outline, text);

    /// <summary>Makes brown text for paper.</summary>
    public static Label Dark(float size = Normal, string text = "") => new(text, size) { Tint = Looks.Ink };

    /// <summary>Makes cream text for dark plates with explanations.</summary>
    public static Label Pale(float size = Normal, string text = "") => new(text, size) { Tint = 0xFFF3D8 };

    public static Label Soft(float size = Small, string text = "") => new(text, size) { Tint = Looks.SoftInk };

    /// <summary>Sets the text by its key. The label shows the key itself until its view is registered for translation.</summary>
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
