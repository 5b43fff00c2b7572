using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Debug.Playing;

/// <summary>The small moves of which all that a scripted player does is made.</summary>
public static class Moves
{
    /// <summary>Seconds after which he looks for something else.</summary>
    private const float Patience = 20;

    /// <summary>A step of this length leads out of any zone.</summary>
    private const float StepAside = 3;

    /// <summary>Maximum number of times that he steps aside and back for a zone.</summary>
    private const int Steps = 3;

    /// <summary>Seconds in which every zone has answered.</summary>
    private const float UntilServed = .6f;

    /// <summary>So often somebody presses the same button.</summary>
    private const int Presses = 20;

    extension(ScriptedPlayer player)
    {
        /// <summary>Waits until a zone is open and stops there.</summary>
        public void StopIn(TriggerZone zone)
        {
            player.WaitUntil(() => zone.Object.IsActiveInScene && player.Loop.Director.IsIdle, $"the zone of {zone.Object.Parent!.Name}");
            player.WalkTo(zone.Transform.Position);
            // One that has opened under his feet wants a step, and so does one from which a window has called him away.
            for (int i = 0; i < Steps && zone is { IsActive: false, Object.IsActiveInScene: true }; i++)
            {
                player.Wait(UntilServed);
                if (zone.IsActive)
                    return;
                player.WalkTo(zone.Transform.Position - Vector3.UnitZ);
                player.WalkTo(zone.Transform.Position);
            }
        }

        /// <summary>Every zone lies before its building.</summary>
        public void Leave(TriggerZone zone) => player.WalkTo(zone.Transform.Position - new Vector3(0, 0, StepAside));

        /// <summary>Opens the window of a zone.</summary>
        public void OpenIn(TriggerZone zone, UiView window)
        {
            // Who has closed it and stands there still has to come anew.
            if (zone.IsActive)
                player.Leave(zone);
            player.StopIn(zone);
            player.WaitUntil(window.IsShow, $"the window of {zone.Object.Parent!.Name}");
            player.Wait(1);
        }

        /// <summary>Presses a button until it has worked: clouds or another window may lie over it for a moment.</summary>
        public void PressUntil(Widget button, Func<bool> hasWorked, string what)
        {
            for (int i = 0; i < Presses && !hasWorked(); i++)
            {
                if (button.IsAvailable)
                    player.Press(button.Object);
                player.Wait(.7f);
            }
            player.WaitUntil(hasWorked, what);
        }

        /// <summary>Waits for something that need not come.</summary>
        public void Await(Func<bool> isOver)
        {
            double end = player.Loop.Clock.Realtime + Patience;
            while (!isOver() && player.Loop.Clock.Realtime < end)
                player.Wait(.1f);
        }
    }
}
