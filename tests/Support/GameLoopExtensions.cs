/*
 * Advances a game loop by several steps; zero or less does nothing.
 */
using Keepshore.Engine.Loop;

namespace Keepshore.Tests;

internal static class GameLoopExtensions
{
    public static void Step(this GameLoop loop, int count)
    {
        for (int i = 0; i < count; i++)
            loop.Step();
    }
}
