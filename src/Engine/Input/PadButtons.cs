namespace Keepshore.Engine.Input;

/// <summary>Buttons of a gamepad, named by what they do here.</summary>
[Flags]
public enum PadButtons
{
    None = 0,

    /// <summary>The lowest of the four on the right.</summary>
    Press = 1,

    /// <summary>The right one of the four.</summary>
    Back = 2,
    Menu = 4,
    Left = 8,
    Right = 16,
    Up = 32,
    Down = 64,
}
