/*
 * Shows two buttons and, below them, at most one of two parts: naming a new copy or choosing an
 * existing one. Construct connects the widgets and has to run before they are used. The work is
 * left to SaveCopies, whose callbacks may run before the call returns or in a later tick, so the
 * state of the widgets is set before each call. Failures of listing, exporting and importing end
 * in ShowError.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Debug.Saves;

/// <summary>Exports a copy of the running game, and continues with any copy.</summary>
public sealed class UiDebugSavesView(IDebugSheet sheet) : UiDebugPanel
{
    public readonly Button buttonExport = sheet.Button("Keep a copy");
    public readonly Button buttonImport = sheet.Button("Take a copy", "SaveImport");
    public readonly UiDebugSavesExportView exportView = sheet.Part(static part => new UiDebugSavesExportView(part));
    public readonly UiDebugSavesImportView importView = sheet.Part(static part => new UiDebugSavesImportView(part));

    private SaveCopies _copies = null!;
    private SavesHistory _history = null!;
    private IModalWindowController _windows = null!;
    private TweenSystem _tweens = null!;
    private Tween _shake;

    public void Construct(SaveCopies copies, SavesHistory history, IModalWindowController windows, TweenSystem tweens)
    {
        (_copies, _history, _windows, _tweens) = (copies, history, windows, tweens);
        OnShow.Subscribe(_ => ShowPart(null)).TiedTo(this);
        On(buttonExport, () =>
        {
            exportView.titleText.Text = copies.Title;
            ShowPart(exportView);
        });
        On(buttonImport, () =>
        {
            ShowPart(importView);
            // Emptied before the request, because a folder answers within GetNames and its names
            // would otherwise be wiped. It also removes the names of the last visit while a slower
            // store is answering.
            importView.Push([]);
            copies.GetNames(importView.Push, ShowError);
        });
        On(exportView.buttonExport, Export);
        importView.OnSelect.Subscribe(Import).TiedTo(this);
    }

    /// <summary>
    /// Null equals neither part, so it hides both.
    /// </summary>
    private void ShowPart(UiView? part)
    {
        foreach (var each in (UiView[])[exportView, importView])
            each.Show(each == part);
    }

    private void Export()
    {
        // With version 1.2.3, level 7, mission 4 and the input "abc" this is "1_2_3 Lvl7 Mission4
        // abc".
        string name = $"{_copies.Title} {exportView.inputField.Text}";
        // The minimum of two characters is for the typed text alone, the limit of 100 for the
        // whole name with its title. An invalid name has to stop here, since the folder answers it
        // with an ArgumentException, which SaveCopies doesn't turn into an error message.
        if (exportView.inputField.Text.Length < 2 || !SaveCopies.IsValidName(name))
        {
            _shake.Complete();
            _shake = _tweens.Shake(exportView.inputField, 10, 1, vibrato: 10).InRealTime().TiedTo(this);
            return;
        }
        // Locked before the call: if the answer comes within Export, EndExport has already
        // unlocked it on return.
        exportView.buttonExport.IsInteractable = false;
        _copies.Export(name, () =>
        {
            EndExport();
            _windows.UiNotificationOk("<color=#008000ff>Congratulations</color>\nthe save was successful");
        }, error =>
        {
            EndExport();
            ShowError(error);
        });

        void EndExport()
        {
            exportView.buttonExport.IsInteractable = true;
            ShowPart(null);
        }
    }

    private void Import(string name)
    {
        // Recorded at the press, before the copy has arrived. Success needs no callback here, as
        // SaveCopies then loads the level.
        _history.Push(name);
        _copies.Import(name, ShowError);
    }

    private void ShowError(string error) => _windows.UiNotificationOk($"<color=#ff0000ff>Ups</color>\nSomething went wrong\n{error}");
}

/// <summary>Asks for the name of a copy.</summary>
public sealed class UiDebugSavesExportView(IDebugSheet sheet) : UiDebugPanel
{
    public readonly Label titleText = sheet.Text();
    public readonly Field inputField = sheet.Field("and a name: a-z 0-9 - _ . , ( )");
    public readonly Button buttonExport = sheet.Line().Button("Keep it", "SaveExport");
}
