using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Assets;
using Keepshore.Game.Characters.Indicators;

namespace Keepshore.Content.Effects;

/// <summary>
/// Health bars over heads and roofs: blue for the player's side and red for the enemy's, like the rings at the fighters' feet. A crowd doesn't hide that of
/// the hero.
/// </summary>
public static class HealthBarLooks
{
    private static readonly Colour Friend = 0x55B4FF, Enemy = 0xFF5A42;

    public static void AddTo(AssetStore assets)
    {
        // The hero's number is in the bar, since the crown is over it.
        Add(HealthBars.Hero, 1.9f, Friend, (36, 0), isInFront: true);
        Add(HealthBars.Friend, 1.15f, Friend);
        Add(HealthBars.Enemy, 1.15f, Enemy);
        Add(HealthBars.EnemyBig, 2, Enemy, (54, .5f));

        void Add(string path, float width, Colour colour, (float Size, float Lift)? number = null, bool isInFront = false)
            => assets.Add(path, new Template<HealthBarView>("HealthBar", () =>
        {
            var gauge = new Gauge(width, colour) { IsInFront = isInFront };
            var bar = new SceneObject("", gauge);
            var text = number is null ? null : Texts.Light(number.Value.Size);
            if (text is not null)
            {
                var sign = bar.Add(WorldSigns.Upright("Number", 220, 70, number!.Value.Lift));
                sign.Require<Canvas>().IsInFront = isInFront;
                sign.Add(new SceneObject("Text", Rect.Filling(), text));
            }
            return bar.Add(new HealthBarView { Gauge = gauge, TextHealth = text });
        }));
    }
}
