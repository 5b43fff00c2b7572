/*
 * Copies the help page onto the tutorial canvas when the step starts and destroys it when the step
 * completes. The copy in _viewInstance links the phases: ActivateStep sets it, OnUpdate shows or
 * hides it, and CompleteStep removes it. Construct must run before activation, which uses the
 * services it stores.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Tutorial;

/// <summary>Shows a help page until the player presses anything, or for <see cref="TutorialStep.autocompleteTime"/> if that is set.</summary>
public sealed class TsShowUiHelp : TutorialStep
{
    private static readonly string[] GameCanvasNames = [CanvasName.CanvasUI, CanvasName.CanvasDynamic];

    private IServices _services = null!;
    private ITutorialCanvasProvider _tutorial = null!;
    private ILocalizationSetter _words = null!;
    private IReadOnlyList<ICanvasProvider> _canvases = [];
    private CanvasSystem _system = null!;
    private UiView? _viewInstance;

    /// <summary>The help page. Its object needs a widget, which is selected and therefore notices a press anywhere.</summary>
    public required Template<UiView> view { get; init; }

    public bool hideOtherUi { get; init; }

    public void Construct(
        IServices services, ITutorialCanvasProvider tutorial, ILocalizationSetter words, IReadOnlyList<ICanvasProvider> canvases, CanvasSystem system)
    {
        _services = services;
        _tutorial = tutorial;
        _words = words;
        _canvases = canvases;
        _system = system;
    }

    protected override void ActivateStep()
    {
        _viewInstance = _services.Copy(view, _tutorial.Canvas.Object);
        _words.InitLocalizable(_viewInstance);
        _viewInstance.Object.SiblingIndex = 0;
        _viewInstance.Show(true);
        ShowGame(false);
        // With a time set, the page is never selected and no press is awaited; OnUpdate then hides
        // it while anything holds the focus.
        if (autocompleteTime > 0)
            return;
        var page = _viewInstance.Object.Require<Widget>();
        _system.Presses.Select(page);
        // Losing the selection or a click on the page ends the step; only the first of them
        // counts.
        page.Deselected.Merge(page.Clicked).Take(1).Subscribe(_ => Complete()).TiedTo(Disposable);
    }

    protected override void CompleteStep()
    {
        // Without activation there is no page, so nothing has to be restored.
        if (_viewInstance is not { IsGone: false } help)
            return;
        help.Hide();
        help.Object.Destroy();
        ShowGame(true);
    }

    protected override void OnUpdate()
    {
        // A page that doesn't wait for a press makes way for windows.
        if (autocompleteTime > 0 && _viewInstance is { IsGone: false } help)
            help.Object.IsActive = _system.FocusHolder is null;
    }

    /// <summary>
    /// Called with false and later true; does nothing unless hideOtherUi is set, and leaves
    /// canvases outside GameCanvasNames as they are.
    /// </summary>
    private void ShowGame(bool isShown)
    {
        if (!hideOtherUi)
            return;
        foreach (var canvas in _canvases)
        {
            if (GameCanvasNames.Contains(canvas.Name))
                canvas.Canvas.IsVisible = isShown;
        }
    }
}
