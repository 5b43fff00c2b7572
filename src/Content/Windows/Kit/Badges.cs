using Keepshore.Content.Symbols;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Ui.Layouts;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes badges: small pulsing plates that attract the player's attention.</summary>
public static class Badges
{
    private const float Size = 46;

    /// <summary>Makes a badge on the upper right corner of its parent, hidden until it gets a state.</summary>
    public static AttentionState Make()
    {
        var root = new SceneObject("Badge", Rect.At(1, 1, Size, Size, new(12, 12)));
        root.Add(MakeState(EAttentionState.Simple, Looks.RedBadge, "!"));
        root.Add(MakeState(EAttentionState.Upgrade, Looks.RedBadge, SymbolBook.Rise));
        root.Add(MakeState(EAttentionState.New, Looks.RedBadge, SymbolBook.New));
        root.Add(MakeState(EAttentionState.UpgradeGreen, Looks.GreenBadge, SymbolBook.Rise));
        return root.Add(new AttentionState(root));
    }

    /// <summary>Makes a badge that always shows the same text.</summary>
    public static SceneObject WithText(string text) => MakeState(EAttentionState.Simple, Looks.RedBadge, text, Rect.At(1, 1, Size, Size, new(12, 12)));

    private static SceneObject MakeState(EAttentionState state, RoundedBox look, Picture symbol)
    {
        var plate = Plate(state, look, Rect.Filling());
        plate.Add(new SceneObject("Symbol", Rect.Filling(2, 2, 2, 2), Icons.Of(symbol)));
        return plate;
    }

    private static SceneObject MakeState(EAttentionState state, RoundedBox look, string text, Rect? rect = null)
    {
        var plate = Plate(state, look, rect ?? Rect.Filling());
        plate.Add(new SceneObject("Text", Rect.Filling(4, 2, 4, 2), Texts.Light(Texts.Small, Looks.BadgeOutline, text)));
        return plate;
    }

    /// <summary>Makes a plate that fades in and then pulses. It has its own canvas, so that its pulse repaints nothing else.</summary>
    private static SceneObject Plate(EAttentionState state, RoundedBox look, Rect rect)
    {
        var group = new Group { StopsPresses = false };
        return new(state.ToString(), rect, new Canvas(), group, new Image(look) { StopsPresses = false },
            new DoFadeInFadeOutTween(group, rect, static share => 1 + .06f * MathF.Sin(share * MathF.Tau)));
    }
}
