/*
 * Turns failed preconditions into one exception type: NumberIn and Required both go through Check,
 * whose text becomes the message.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Keepshore.Game.Debug;

/// <summary>The reason why the debug tools cannot complete a mission, in words for testers.</summary>
internal sealed class MissionCompleteException(string message) : Exception(message)
{
    public static int NumberIn(string text, string error)
    {
        Check(int.TryParse(text, CultureInfo.InvariantCulture, out int number), error);
        return number;
    }

    public static T Required<T>(T? thing, string error) where T : class
    {
        Check(thing is not null, error);
        return thing;
    }

    /// <summary>
    /// The attribute tells the compiler that the condition is true after a return, so Required can
    /// return its argument as non-null.
    /// </summary>
    public static void Check([DoesNotReturnIf(false)] bool holds, string error)
    {
        if (!holds)
            throw new MissionCompleteException(error);
    }
}
