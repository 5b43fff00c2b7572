using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Battle.Islands;

namespace Keepshore.Content.Windows.Kit;

/// <summary>
/// Makes two bars, one behind the other, that show a gain of experience. Words replace them when it brings a new level, and at the highest level.
/// </summary>
public static class XpBars
{
    private const float Disc = 84, Width = 560, Height = 46;

    /// <summary>The bars begin behind the middle of the disc.</summary>
    private const float BarWidth = Width + Disc / 2;

    public static readonly Vector2 Size = new(Width + Disc, Disc);

    /// <param name="at">A point of the parent, from 0 to 1 on each axis. The same point of the bars is placed there, plus the offset.</param>
    public static UiXpGainView Make(Vector2 at, Vector2 offset = default)
    {
        var (level, gained) = (Texts.Light(Texts.Big, Looks.Blue.Outline), Texts.Light(Texts.Small));
        var xp = new SceneObject("Experience", Rect.At(at.X, at.Y, Size.X, Size.Y, offset));
        var bars = xp.Add(new SceneObject("Bars", Rect.Filling()));
        var behind = Bars.Make("Gain", Rect.At(1, .5f, BarWidth, Height), Looks.DarkTrack, Looks.BlueFill);
        var front = Bars.Make("Bar", Rect.At(1, .5f, BarWidth, Height), Looks.ClearTrack, Looks.GreenFill, gained);
        bars.Add(behind.Object);
        bars.Add(front.Object);
        var next = Words("Next", "ui_result_next_level", Looks.GreenFill);
        var last = Words("Last", "general_max", Looks.Gold.Face);
        xp.Add(new SceneObject("Disc", Rect.At(0, .5f, Disc, Disc), new Image(Looks.LevelDisc)))
            .Add(new SceneObject("Number", Rect.Filling(8, 8, 8, 8), level));
        return xp.Add(new UiXpGainView
        {
            progressBarXpRoot = bars,
            progressBarXpNextLevelRoot = next,
            progressBarMaxLevel = last,
            sliderXp = front,
            sliderAddXp = behind,
            textProgressXp = gained,
            textLevelXp = level,
        });

        SceneObject Words(string name, string key, RoundedBox look)
        {
            var words = xp.Add(new SceneObject(name, Rect.At(1, .5f, BarWidth, Height + 8), new Image(look)) { IsActive = false });
            words.Add(new SceneObject("Words", Rect.Filling(50, 2, 20, 4), Texts.Light(Texts.Small).Says(key)));
            return words;
        }
    }
}
