using System.Numerics;
using Keepshore.Engine.Devices;
using Keepshore.Game.Characters;
using Keepshore.Playtest.Harness;

namespace Keepshore.Bench;

/// <summary>A hero who is steered in a battle as people do it, with a new look at it after each second of walking.</summary>
internal abstract class SteeredHero(ScriptedPlayer player, ICharactersController characters, IBattleController battle)
{
    /// <summary>Time after which a battle counts as not won, in seconds.</summary>
    private const float BattleTimeout = 600;

    /// <summary>Longest time for which he walks without a new look, in seconds.</summary>
    private const float Glance = 1;

    protected ScriptedPlayer Player => player;
    protected ICharactersController Characters => characters;

    /// <summary>Fights until the battle is over or takes too long, and returns its length in seconds.</summary>
    public float Fight(WindowlessGame game)
    {
        double start = player.Loop.Clock.Realtime;
        Land();
        while (battle.Outcome == BattleOutcome.Open && player.Loop.Clock.Realtime < start + BattleTimeout)
        {
            // The battle stands still behind a window, such as the one with the contents of a chest.
            if (player.Loop.Canvases.FocusHolder is not null)
                player.HoldKeys(.05f, Key.Escape);
            Act();
        }
        return game.Faults.Count > 0 ? throw new ScriptException(game.Faults[0]) : (float)(player.Loop.Clock.Realtime - start);
    }

    /// <summary>Does what he does once, before he acts for the first time.</summary>
    protected virtual void Land()
    {
    }

    /// <summary>Looks at the battle, and does one thing.</summary>
    protected abstract void Act();

    /// <param name="shouldStop">Whether he has seen something for which he stops earlier.</param>
    protected void Walk(Vector3 to, float near, Func<bool>? shouldStop = null)
    {
        double end = player.Loop.Clock.Realtime + Glance;
        // In a crowd, a raider may be pushed a little over the edge of the ground.
        player.WalkTo(player.Loop.Navigation.Nearest(to) ?? to, near, () => characters.PlayerMain is not { IsDeath: false }
            || battle.Outcome != BattleOutcome.Open || !player.Loop.Input.HasStick || player.Loop.Clock.Realtime > end || shouldStop?.Invoke() == true);
    }
}
