/*
 * Runs a single stat number in a bare game loop and checks the text and colour of its label while
 * values change quickly and after they have settled. While a change is shown, the first number
 * stays as the start of the comparison, and the colour follows from the two numbers shown, not
 * from the last step.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Inventory.Windows;
using Xunit;

namespace Keepshore.Game.Tests.Inventory;

public sealed class StatNumberTests
{
    private static readonly Colour Better = 0x00FF00, Worse = 0xFF0000;

    /// <summary>
    /// For 10, 8, 9 the last step goes up, but 9 is below 10, so the colour is the worse one. For
    /// 10, 12, 10 nothing has changed in the end, and the arrow disappears.
    /// </summary>
    [Theory]
    [InlineData("10\u00A0▶\u00A012", "better", 10, 12)]
    [InlineData("10\u00A0▶\u00A011", "better", 10, 12, 11)]
    [InlineData("10\u00A0▶\u00A09", "worse", 10, 8, 9)]
    [InlineData("10", "same", 10, 12, 10)]
    public void AfterQuickChangesTheColourFitsTheNumbersShown(string shown, string colour, params int[] values)
    {
        var loop = new GameLoop(seed: 1);
        var text = new Label();
        var number = new UiStatNumber { Stat = EUpgradeSequenceType.Damage, text = text, Better = Better, Worse = Worse };
        loop.Scene.Add(new SceneObject("Number", new Rect(), text, number));
        number.Construct(loop.Tweens);
        // Read before the first Write, while the label still has its own colour.
        var normal = text.Tint;

        foreach (int value in values)
        {
            number.Write(value);
            Wait(.5f);
        }
        Assert.Equal((shown, colour switch { "better" => Better, "worse" => Worse, _ => normal }), (text.Text, text.Tint));

        Wait(2.6f);
        Assert.Equal(($"{values[^1]}", normal), (text.Text, text.Tint));

        void Wait(float seconds)
        {
            // Counts 60 steps to a second, so half a second is 30 steps.
            for (int i = 0; i < seconds * 60; i++)
                loop.Step();
        }
    }
}
