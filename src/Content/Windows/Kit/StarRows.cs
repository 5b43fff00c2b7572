/*
 * Lays three dark stars in a row and puts a hidden bright one inside each. The view gets the
 * bright ones from left to right, and activating one makes it pop up over its socket.
 */
using Keepshore.Content.Symbols;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Ui;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes the three stars of a battle: dark ones, over which bright ones pop up.</summary>
public static class StarRows
{
    private const int Count = 3;

    private static readonly Colour Dark = new(0x4E, 0x3D, 0x31, 0xD0);

    public static UiStarsView Make(Rect rect, float size)
    {
        var row = new SceneObject("Stars", rect, new Row { Spacing = size * .08f });
        var stars = new UiView[Count];
        for (int i = 0; i < Count; i++)
        {
            var socket = Icons.Of(SymbolBook.Star);
            socket.Tint = Dark;
            // The bright star and its pop share this rect, so each star needs its own.
            var place = Rect.Filling();
            var star = row.Add(new SceneObject("Star", Rect.Sized(size, size), socket));
            stars[i] = star.Add(new SceneObject("Lit", place, Icons.Of(SymbolBook.Star), Pops.OnShow(place)) { IsActive = false }).Add(new UiView());
        }
        return row.Add(new UiStarsView(stars));
    }
}
