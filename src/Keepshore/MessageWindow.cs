using Keepshore.Content.Windows.Kit;
using Keepshore.Desktop.Canvases;
using Keepshore.Desktop.Devices;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Storage;
using Keepshore.Game.Services.Remote;
using R3;

namespace Keepshore;

/// <summary>A small window with a message and a button, for players who started the game without a terminal.</summary>
internal static class MessageWindow
{
    /// <summary>Shows the window until the player closes it.</summary>
    /// <param name="key">Key of the message; empty for one that is always in English.</param>
    /// <param name="english">The message if the texts of the game are missing.</param>
    /// <param name="folder">Folder of the settings, which hold the player's language.</param>
    public static void Show(string key, string english, string folder)
    {
        var words = Words.Shipped;
        string language = Pelorin.LanguageIn(new DiskFileStore(folder)) ?? SystemLanguage.Name;
        string Translate(string textKey, string missing) => words.Find(language, textKey) ?? missing;

        using var fonts = new Fonts();
        var loop = new GameLoop(ruler: fonts);
        using var native = new NativeWindow(new WindowOptions("Keepshore", 800, 450, Icon: Folders.Icon));
        using var window = new GameWindow(loop, native, fonts);
        using var devices = new DeviceReader(loop.Input.Frame, window.Focus);
        window.Add(devices);

        var ok = Buttons.Wide("Ok", Rect.At(.5f, 0, 480, 162, new(0, 60)), Looks.Green, Texts.Light(Texts.Big * 1.5f, Translate("general_ok", "OK")));
        var canvas = new SceneObject("Message", new Rect(), new Canvas { HoldsFocus = true });
        canvas.Add(new SceneObject("Paper", Rect.Filling(-80, -80, -80, -80), new Image(Looks.Paper)));
        canvas.Add(new SceneObject("Text", Rect.Filling(120, 60, 120, 260), Texts.Dark(Texts.Big * 2, Translate(key, english))));
        canvas.Add(ok.Object);
        loop.Scene.Add(canvas);
        ok.Clicked.Subscribe(_ => window.Close());
        window.Run();
    }
}
