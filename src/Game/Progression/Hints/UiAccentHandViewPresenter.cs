using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Game.Progression.Hints;

/// <summary>Points at one thing on the screen until the player presses there or has seen it for a while.</summary>
public interface IUiAccentHandViewPresenter
{
    /// <param name="close">Called when the player presses, not when the hand goes by itself.</param>
    void Open(Rect target, Action? close);

    void Close();

    /// <summary>Goes if it points there: the player has found the way by himself.</summary>
    void Leave(Rect target);
}

/// <inheritdoc cref="IUiAccentHandViewPresenter"/>
public sealed class UiAccentHandViewPresenter(CanvasSystem canvases) : UiPresenter<UiAccentHandView>, IUiAccentHandViewPresenter, ILateTickable
{
    private const float Patience = 8;

    private Link<Rect> _target;
    private Action? _closeAction;
    private float _secondsSeen;

    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = false;
        View.buttonClose.Clicked.Subscribe(_ => Close()).TiedTo(Disposables);
    }

    public void Open(Rect target, Action? close)
    {
        (_target, _closeAction, _secondsSeen) = (new Link<Rect>(target), close, 0);
        Follow(target);
        Show();
        View.Object.SiblingIndex = int.MaxValue;
    }

    public void Close()
    {
        var close = _closeAction;
        Vanish();
        close?.Invoke();
    }

    public void Leave(Rect target)
    {
        if (View.IsShow() && _target.Value == target)
            Vanish();
    }

    /// <summary>The thing may move, and it may go. A window before it holds the time.</summary>
    public void LateTick()
    {
        if (!View.IsShow())
            return;
        if (!canvases.Presses.Focus.TakesStick)
            _secondsSeen += Clock.StepLength;
        if (_secondsSeen < Patience && _target.Value is { Object.IsActiveInScene: true } target)
        {
            Follow(target);
            return;
        }
        Vanish();
    }

    private void Vanish()
    {
        _closeAction = null;
        Hide();
    }

    private void Follow(Rect target)
    {
        var place = View.targetRectTransform;
        place.Transform.Position = target.Centre;
        place.SizeDelta = canvases.AreaOf(target).Size / View.Transform.Scale.X;
        // The hand comes from the middle of the screen, where there is room for it.
        place.Transform.LocalScale = new Vector3(target.Centre.X > canvases.Screen.Size.X / 2 ? -1 : 1, 1, 1);
    }
}

public sealed class UiAccentHandView : UiView
{
    /// <summary>Lies over the thing; the hand hangs on it.</summary>
    public required Rect targetRectTransform { get; init; }

    /// <summary>Takes the press in the place of the thing.</summary>
    public required Button buttonClose { get; init; }
}
