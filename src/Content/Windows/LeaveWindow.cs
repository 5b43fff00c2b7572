/*
 * Builds the question on an untitled WindowFrame, with one wide button below the text, and hands
 * the view the parts it fills and listens to. Closing goes through the frame's cross and
 * background.
 */
using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Shell.Settings;

namespace Keepshore.Content.Windows;

/// <summary>The look of the question before the game closes.</summary>
public static class LeaveWindow
{
    private const float ButtonHeight = 112;

    public static readonly Template<UiLeaveView> Template = new(nameof(UiLeaveView), Make);

    private static UiLeaveView Make()
    {
        var frame = new WindowFrame(960, 420);
        var text = Texts.Dark(Texts.Big);
        // The lower inset of 132 ends the text 20 above the button.
        frame.Content.Add(new SceneObject("Text", Rect.Filling(20, 10, 20, ButtonHeight + 20), text));
        var quit = Buttons.Wide("Quit", Rect.At(.5f, 0, 400, ButtonHeight), Looks.Blue, Texts.Light(Texts.Big).Says("ui_leave_quit"));
        frame.Content.Add(quit.Object);
        return frame.Root.Add(new UiLeaveView
        {
            Body = frame.Body, buttonClose = frame.Close, buttonCloseBack = frame.Background, textQuestion = text, buttonQuit = quit,
        });
    }
}
