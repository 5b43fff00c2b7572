/*
 * Spawns each effect from the pool next to the hero and photographs it twice, early and late,
 * before the next one starts. ShowIcons then starts two flights of coins together and photographs
 * them in the same way.
 */
using System.Numerics;
using Keepshore.Content.Effects;
using Keepshore.Engine.Canvases;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Playtest.Scenarios.Ui;

/// <summary>Shows all effects beside the hero, one after the other, and then icons that fly over the screen.</summary>
internal sealed class EffectsScenario : Scenario
{
    protected override void Play()
    {
        Arrive(SceneNames.Home);
        Player.Wait(1);
        foreach (var effect in EffectAssets.All)
        {
            // The lifetime of 3 outlasts both pictures, which are taken about .2 and .7 seconds
            // after the spawn.
            var shown = Services.Get<PoolController>().SpawnSceneObject(effect, null, lifeTime: 3);
            shown.Transform.Position = Player.Hero.Transform.Position + new Vector3(2, 0, 1);
            Player.Wait(.2f);
            Shot(effect.Name);
            Player.Wait(.5f);
            Shot(effect.Name + "-later");
            Player.Wait(1.5f);
        }
        ShowIcons();
    }

    private void ShowIcons()
    {
        var (icons, config) = (Services.Get<UiFxViewPresenter>(), Services.Get<GameConfig>());
        var coins = config.GetCurrencyData(GameConfig.REGULAR_COINS)!;
        icons.ShowCollectAdvanceAnimation(25, coins, Services.Get<UiSettingsOpenView>().Object.Require<Rect>());
        // Starts before any wait, so that both flights, one from the settings button and one from
        // the hero, are in the same picture.
        icons.ShowCollectSimpleAnimation(120, coins, Player.Hero.Transform.Position);
        Player.Wait(.35f);
        Shot("Icons");
        Player.Wait(.35f);
        Shot("Icons-later");
    }
}
