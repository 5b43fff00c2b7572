/*
 * Builds a small window with one text and an Ok button, and gives the view the background as a
 * second way to close it.
 */
using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Ui;

namespace Keepshore.Content.Windows;

/// <summary>The look of a window with one message.</summary>
public static class NoticeWindow
{
    public static readonly Template<UiNotificationOk> Template = new("UiNotificationOk", Make);

    private static UiNotificationOk Make()
    {
        var frame = WindowFrame.Small(1080, 460);
        var text = Texts.Dark(Texts.Big);
        var ok = Buttons.Wide("Ok", Rect.At(.5f, 0, 320, 108), Looks.Green, Texts.Light(Texts.Big).Says("general_ok"));
        // The bottom margin of 140 clears the button, which is 108 high, and leaves 32 between
        // them.
        frame.Content.Add(new SceneObject("Text", Rect.Filling(20, 10, 20, 140), text));
        frame.Content.Add(ok.Object);
        return frame.Root.Add(new UiNotificationOk
        {
            Body = frame.Body,
            textDescription = text,
            buttonOk = ok,
            buttonCloseBg = frame.Background,
        });
    }
}
