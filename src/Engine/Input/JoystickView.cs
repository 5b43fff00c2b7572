/*
 * Shows the state of a Joystick with two discs. Make builds them once under a canvas that also
 * carries this component, and OnUpdate then copies visibility, centre and knob from the joystick,
 * which it only reads.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Input;

/// <summary>Draws the on-screen stick while it is in use.</summary>
public sealed class JoystickView(Joystick joystick, Rect ring, Rect knob) : Component
{
    private const float KnobRadius = 58;

    /// <summary>Makes the stick on its own canvas, behind all others.</summary>
    public static SceneObject Make(Joystick joystick)
    {
        var ring = Rect.At(.5f, .5f, Joystick.Radius * 2, Joystick.Radius * 2);
        var knob = Rect.At(.5f, .5f, KnobRadius * 2, KnobRadius * 2);
        var canvas = new SceneObject("Joystick", new Rect(), new Canvas { Order = int.MinValue }, new JoystickView(joystick, ring, knob));
        canvas.Add(new SceneObject("Ring", ring, Disc(Joystick.Radius, .24f, .5f))).Add(new SceneObject("Knob", knob, Disc(KnobRadius, .78f, 0)));
        ring.Object.IsActive = false;
        return canvas;
    }

    protected internal override void OnUpdate()
    {
        // The component sits on the canvas, not on the ring that it hides.
        ring.Object.IsActive = joystick.IsShown;
        if (!joystick.IsShown)
            return;
        ring.Transform.Position = new Vector3(joystick.Centre, 0);
        // Knob has a length of at most 1, so at full push the knob's centre lies on the ring's
        // edge, 130 units out.
        knob.AnchoredPosition = joystick.Knob * Joystick.Radius;
    }

    private static Image Disc(float radius, float alpha, float lineAlpha)
    {
        var fill = Colour.White.WithAlpha(alpha);
        var line = Colour.White.WithAlpha(lineAlpha);
        // Joystick takes only presses without a target, so the discs must not catch any.
        return new Image(new RoundedBox { Top = fill, Bottom = fill, Line = line, LineWidth = 6, Rounding = radius, Shine = 0 }) { StopsPresses = false };
    }
}
