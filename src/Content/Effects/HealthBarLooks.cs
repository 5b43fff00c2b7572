using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Battle.Indicators;

namespace Keepshore.Content.Effects;

/// <summary>
/// Health bars over heads and roofs: blue for the player's side and red for the enemy's, like the rings at the fighters' feet. Golden ones with swords
/// call for the hero himself. Neither these nor his own are hidden by a crowd.
/// </summary>
public static class HealthBarLooks
{
    private static readonly Colour Friend = 0x55B4FF, Enemy = 0xFF5A42, Strong = 0xFFB31F;

    public static void AddTo(AssetStore assets)
    {
        Add(HealthBars.Hero, 1.7f, Friend, isInFront: true);
        Add(HealthBars.Friend, 1.15f, Friend);
        Add(HealthBars.Enemy, 1.15f, Enemy);
        Add(HealthBars.EnemyBig, 2, Enemy, hasNumber: true);
        Add(HealthBars.EnemyStrong, 2, Strong, hasNumber: true, isStrong: true, isInFront: true);

        void Add(string path, float width, Colour colour, bool hasNumber = false, bool isStrong = false, bool isInFront = false)
            => assets.Add(path, new Template<HealthBarView>("HealthBar", () =>
        {
            var gauge = new Gauge(width, colour) { IsInFront = isInFront };
            var bar = new SceneObject("", gauge);
            var number = hasNumber ? Texts.Light(54) : null;
            if (number is not null)
                bar.Add(MakeSign(number, isStrong));
            return bar.Add(new HealthBarView { Gauge = gauge, TextHealth = number });
        }));
    }

    private static SceneObject MakeSign(Label number, bool isStrong)
    {
        const float Height = 70, NumberWidth = 130;
        var sign = WorldSigns.Upright("Number", 220, Height, .5f);
        sign.Require<Canvas>().IsInFront = isStrong;
        var row = sign.Add(new SceneObject("Row", Rect.Filling(), new Row { Spacing = 2 }));
        if (isStrong)
            row.Add(new SceneObject("Symbol", Rect.Sized(Height, Height), Icons.Of(SymbolBook.Swords)));
        row.Add(new SceneObject("Text", Rect.Sized(NumberWidth, Height), number));
        return sign;
    }
}
