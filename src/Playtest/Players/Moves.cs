using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ui;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Players;

/// <summary>The basic actions of all simulated players.</summary>
public static class Moves
{
    /// <summary>Maximum duration of a wait for something optional, in seconds.</summary>
    private const float OptionalEventTimeout = 20;

    /// <summary>Distance from its centre that leads out of any zone in which the hero stops, in metres.</summary>
    private const float StepAside = 3.5f;

    private static readonly Vector3[] Sides = [-Vector3.UnitZ, Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ];

    /// <summary>Maximum number of further attempts to enter a zone.</summary>
    private const int MaxAttempts = 3;

    /// <summary>Time in which a zone normally reacts, in seconds.</summary>
    private const float ResponseTime = .6f;

    /// <summary>Maximum number of presses on one button.</summary>
    private const int MaxPresses = 20;

    extension(ScriptedPlayer player)
    {
        /// <summary>Waits until a zone is open and stops there.</summary>
        public void StopIn(TriggerZone zone)
        {
            player.WaitUntil(() => zone.Object.IsActiveInScene && player.Loop.Director.IsIdle, $"the zone of {zone.Object.Parent!.Name}");
            player.WalkTo(zone.Transform.Position);
            // A zone that opened below the hero reacts only after he has come again.
            for (int i = 0; i < MaxAttempts && !HasReacted(); i++)
            {
                // The player sees the mark fill, and waits for it.
                player.WaitUntilOrTimeout(HasReacted, zone.stopToActivateTime + ResponseTime);
                if (HasReacted())
                    return;
                player.Leave(zone);
                player.WalkTo(zone.Transform.Position);
            }

            // A zone whose low price is already paid has disappeared.
            bool HasReacted() => zone.IsActive || !zone.Object.IsActiveInScene;
        }

        /// <summary>Walks out of a zone: towards the viewer, or to another side if there is water or a wall.</summary>
        public void Leave(TriggerZone zone)
        {
            // The hero arrives within half a metre of a place.
            const float Gap = .4f;
            player.WalkTo(Sides.Select(side => zone.Transform.Position + side * StepAside)
                .First(place => player.Loop.Navigation.Nearest(place, Gap) is not null));
        }

        internal void OpenIn(TriggerZone zone, UiView window)
        {
            // After the window was closed, the hero has to leave the zone and enter it again.
            if (zone.IsActive)
                player.Leave(zone);
            player.StopIn(zone);
            player.WaitUntil(window.IsShow, $"the window of {zone.Object.Parent!.Name}");
            player.Wait(1);
        }

        /// <summary>Presses a button until it has worked. Clouds or another window may cover it for a moment.</summary>
        internal void PressUntil(Widget button, Func<bool> hasWorked, string what)
        {
            for (int i = 0; i < MaxPresses && !hasWorked(); i++)
            {
                if (button.IsAvailable)
                    player.Press(button.Object);
                player.Wait(.7f);
            }
            player.WaitUntil(hasWorked, what);
        }

        /// <summary>Waits for an optional event, up to a maximum time in seconds.</summary>
        internal void WaitUntilOrTimeout(Func<bool> isOver, float timeout = OptionalEventTimeout)
        {
            double end = player.Loop.Clock.Realtime + timeout;
            while (!isOver() && player.Loop.Clock.Realtime < end)
                player.Wait(.1f);
        }
    }
}
