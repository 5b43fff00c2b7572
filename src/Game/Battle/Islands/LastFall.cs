using Keepshore.Engine.Cameras;
using Keepshore.Engine.Display;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// Makes the fall of the last raider the climax of a battle: a horn sounds, time slows down, and the camera shows him and then the keep, which collapses
/// (<see cref="AbandonedBuildings"/>). The player keeps control of his hero.
/// </summary>
public sealed class LastFall(
    ISceneController scenes, SignalBus signals, GameConfig config, IBattleController battle, ICharactersController characters,
    ITargetBuildingProvider buildings, Clock clock, TweenSystem tweens, Scene scene, ILocalizationProvider words, Lifetime lifetime,
    UiHintsViewPresenter? hints = null) : ITickable
{
    /// <summary>Speed of the game while he falls, as a share of the normal one.</summary>
    private const float Tempo = .3f;

    /// <summary>Time for which the game is slow and the camera shows him, in seconds of real time.</summary>
    private const float SlowTime = 1.1f;

    /// <summary>Time for which the camera then shows the keep, in seconds of real time.</summary>
    private const float KeepTime = 2.6f;

    /// <summary>Distance of the camera from him, as a share of the normal one.</summary>
    private const float Nearness = .7f;

    /// <summary>Duration of the camera's movements, in seconds of real time.</summary>
    private const float Blend = .5f;

    private const float HintTime = 3;

    private static readonly Feedback Blow = new() { Shake = .35f, Seconds = .6f };

    private bool _isOver;

    public void Tick()
    {
        if (_isOver || !scenes.IsTravelLevel || battle is not { IsLevelPrepareComplete: true, Outcome: BattleOutcome.Open } || FindLast() is not { } last)
            return;
        _isOver = true;
        Celebrate(last);
    }

    private void Celebrate(CharacterView last)
    {
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundLastFall));
        signals.Fire(new SignalPlayFeedback(Blow));
        string message = last.DamagingLast is CharacterView { IsMainPlayer: true } ? "battle_last_fall_own" : "battle_last_fall";
        hints?.ShowSimpleHint(words.Get(message, words.Get(last.CharacterData.GetCaptionTemplateLocalize)), HintTime, complete: null);
        SlowDown();
        Show(last.Transform.Position, SlowTime, Nearness);
        if (buildings.Keep is { } keep)
            tweens.RealDelay(SlowTime, () => Show(keep.Transform.Position - Vector3.UnitZ * keep.AttackDistanceOffset, KeepTime, 1)).TiedTo(lifetime);
    }

    /// <summary>Returns the strongest of those who are falling, if no other raider is alive.</summary>
    private CharacterView? FindLast()
    {
        CharacterView? last = null;
        for (int i = 0; i < characters.Enemies.Count; i++)
        {
            var raider = characters.Enemies[i];
            if (!raider.IsDeath)
                return null;
            if (last is null || raider.MaxHealth > last.MaxHealth)
                last = raider;
        }
        return last;
    }

    private void SlowDown()
    {
        clock.Tempo = Tempo;
        // The level may end before that.
        var end = Disposable.Create(() => clock.Tempo = 1).TiedTo(lifetime);
        tweens.RealDelay(SlowTime, end.Dispose).TiedTo(lifetime);
    }

    private void Show(Vector3 place, float seconds, float distance)
    {
        var camera = new VirtualCamera { Priority = 1, Offset = Viewpoint.NormalOffset * distance, Blend = Blend * clock.Tempo };
        var target = new SceneObject("Last fall", camera);
        target.Transform.Position = place + camera.Offset;
        target.Transform.Rotation = Transform.RotationOf(camera.Angles);
        scene.Add(target);
        tweens.RealDelay(seconds, target.Destroy).TiedTo(target);
    }
}
