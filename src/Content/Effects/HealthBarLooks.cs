using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Assets;
using Keepshore.Game.Battle.Indicators;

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
        Add(HealthBars.Hero, 1.7f, Friend, hasNumber: true, isInFront: true);
        Add(HealthBars.Friend, 1.15f, Friend);
        Add(HealthBars.Enemy, 1.15f, Enemy);
        Add(HealthBars.EnemyBig, 2, Enemy, hasNumber: true);

        void Add(string path, float width, Colour colour, bool hasNumber = false, bool isInFront = false)
            => assets.Add(path, new Template<HealthBarView>("HealthBar", () =>
        {
            var gauge = new Gauge(width, colour) { IsInFront = isInFront };
            var bar = new SceneObject("", gauge);
            var number = hasNumber ? Texts.Light(54) : null;
            if (number is not null)
                bar.Add(WorldSigns.Upright("Number", 220, 70, .5f)).Add(new SceneObject("Text", Rect.Filling(), number));
            return bar.Add(new HealthBarView { Gauge = gauge, TextHealth = number });
        }));
    }
}
