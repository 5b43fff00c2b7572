using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Shell.Settings;

namespace Keepshore.Content.Windows;

/// <summary>The look of the question before the player leaves the game or an island.</summary>
public static class LeaveWindow
{
    private const float ButtonHeight = 112;

    public static readonly Template<UiLeaveView> Template = new(nameof(UiLeaveView), Make);

    private static UiLeaveView Make()
    {
        var frame = new WindowFrame(960, 420);
        var text = Texts.Dark(Texts.Big);
        frame.Content.Add(new SceneObject("Text", Rect.Filling(20, 10, 20, ButtonHeight + 20), text));
        var buttons = frame.Content.Add(new SceneObject("Buttons", Rect.At(.5f, 0, 860, ButtonHeight), new Row { Spacing = 40 }));
        var home = Buttons.Wide("Home", Rect.Sized(400, ButtonHeight), Looks.Green, Texts.Light(Texts.Big).Says("ui_result_home"));
        var quit = Buttons.Wide("Quit", Rect.Sized(400, ButtonHeight), Looks.Blue, Texts.Light(Texts.Big).Says("ui_leave_quit"));
        buttons.Add(home.Object);
        buttons.Add(quit.Object);
        return frame.Root.Add(new UiLeaveView
        {
            Body = frame.Body, buttonClose = frame.Close, buttonCloseBack = frame.Background, textQuestion = text, buttonHome = home, buttonQuit = quit,
        });
    }
}
