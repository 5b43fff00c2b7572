/*
 * Spawns the effects of EffectShelf one after another beside the hero and takes two pictures of
 * each, named after the effect.
 */
using System.Numerics;
using Keepshore.Content.Effects;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Shell.Pools;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>Every effect beside the hero, a moment after it began.</summary>
internal sealed class EffectsScenario(ScriptedPlayer player, Application application, Shots shots) : Scenario(player, application, shots)
{
    public override void Play()
    {
        Arrive(SceneNames.Home);
        Player.Wait(1);
        foreach (var effect in EffectShelf.All)
        {
            // The pictures come about 0.2 and 0.7 after the spawn, well within the lifetime of 3.
            var shown = Services.Get<PoolController>().SpawnSceneObject(effect, null, lifeTime: 3);
            shown.Transform.Position = Player.Hero.Transform.Position + new Vector3(2, 0, 1);
            Player.Wait(.2f);
            Shot(effect.Name);
            Player.Wait(.5f);
            Shot(effect.Name + "-later");
            Player.Wait(1.5f);
        }
    }
}
