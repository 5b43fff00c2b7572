using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Input;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Debug;

/// <summary>The debug console, with tools for testers in tabs.</summary>
public sealed class UiDebugConsoleView : UiView
{
    /// <summary>Contains all visible parts.</summary>
    public required SceneObject root;
    public required Button buttonClose;

    /// <summary>Contains the tabs.</summary>
    public required SceneObject toggleGroup;
}

/// <summary>Opens the console with a button beside that of the shop, a key or three fingers at once, closes it again, and changes its tabs.</summary>
public sealed class UiDebugConsoleViewPresenter(
    UiSettingsOpenView settingsOpenView, UiTestStoreView store, InputSystem input, CanvasSystem canvases)
    : UiPresenter<UiDebugConsoleView>, ILateTickable
{
    private const Key OpeningKey = Key.Backquote;
    private const int OpeningFingers = 3;

    private List<ToggleState> _toggleStates = [];
    private ToggleState? _lastToggleState;
    private IDisposable? _back;

    public override void Initialize()
    {
        base.Initialize();
        settingsOpenView.debugBtn.Object.IsActive = true;
        settingsOpenView.debugBtn.Clicked.Subscribe(_ => SetPanelActive(true)).TiedTo(Disposables);
        View.buttonClose.Clicked.Subscribe(_ => SetPanelActive(false)).TiedTo(Disposables);
        _toggleStates = View.toggleGroup.FindAll<ToggleState>();
        foreach (var tab in _toggleStates)
            tab.Toggle.Clicked.Subscribe(_ => Select(tab)).TiedTo(tab);
        Select(_toggleStates[0]);
        SetPanelActive(false);
        store.OnShow.Where(_ => View.root.IsActive).Subscribe(_ => StepAside()).TiedTo(Disposables);
    }

    public override void Dispose()
    {
        _back?.Dispose();
        base.Dispose();
    }

    /// <summary>Does nothing, so that the console stays open when all windows and panels are hidden.</summary>
    public override void Hide()
    {
    }

    public void LateTick() => CheckInput();

    public void SetPanelActive(bool isActive)
    {
        Show(isActive);
        if (isActive)
            _lastToggleState?.View?.Show(true);
    }

    public void Select(ToggleState toggleState)
    {
        foreach (var tab in _toggleStates)
            tab.View?.Hide();
        toggleState.Toggle.IsOn = true;
        toggleState.View?.Show(true);
        _lastToggleState = toggleState;
    }

    private void Show(bool isActive)
    {
        _back?.Dispose();
        _back = isActive ? canvases.Presses.Back.Add(View.root, View.buttonClose.Click) : null;
        View.root.IsActive = isActive;
    }

    /// <summary>Hides the console while the store is open, which would otherwise be behind it.</summary>
    private void StepAside()
    {
        Show(false);
        store.OnHide.Take(1).Subscribe(_ => Show(true)).TiedTo(Disposables);
    }

    private void CheckInput()
    {
        // In a text field the key types a character.
        if (input.Pressed.Has(OpeningKey) && !canvases.Presses.IsTyping)
            SetPanelActive(!View.root.IsActive);
        else if (!View.root.IsActive && CountNewFingers() == OpeningFingers)
            SetPanelActive(true);
    }

    private int CountNewFingers()
    {
        int count = 0;
        for (int i = 0; i < canvases.Presses.Presses.Count; i++)
        {
            if (canvases.Presses.Presses[i].Seconds == 0)
                count++;
        }
        return count;
    }
}
