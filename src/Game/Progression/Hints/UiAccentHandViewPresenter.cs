using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Progression.Hints;

/// <summary>Points at a place on the screen until the player presses there.</summary>
public interface IUiAccentHandViewPresenter
{
    /// <param name="close">Called when the player presses the target, but not when the hand disappears with it.</param>
    void Open(Rect target, Action? close);

    /// <summary>Hides the hand as if the player had pressed the target.</summary>
    void Close();

    /// <summary>Does what a press on the hand does if it points at this target, and returns whether it does. Keys press the target itself.</summary>
    bool TryPress(Rect target);

    /// <summary>Hides the hand if it points at this target, because the player has found the way himself.</summary>
    void Leave(Rect target);
}

/// <inheritdoc cref="IUiAccentHandViewPresenter"/>
public sealed class UiAccentHandViewPresenter(CanvasSystem canvases) : UiPresenter<UiAccentHandView>, IUiAccentHandViewPresenter, ILateTickable
{
    private Link<Rect> _target;
    private Action? _closeAction;

    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = false;
        View.buttonClose.Clicked.Subscribe(_ => Close()).TiedTo(Disposables);
    }

    public void Open(Rect target, Action? close)
    {
        MarkTarget(false);
        _target = new Link<Rect>(target);
        _closeAction = close;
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

    public bool TryPress(Rect target)
    {
        bool isThere = PointsAt(target);
        if (isThere)
            Close();
        return isThere;
    }

    public void Leave(Rect target)
    {
        if (PointsAt(target))
            Vanish();
    }

    /// <summary>Follows the target, which may move or disappear.</summary>
    public void LateTick()
    {
        if (!View.IsShow())
            return;
        if (_target.Value is { Object.IsActiveInScene: true } target)
            Follow(target);
        else
            Vanish();
    }

    private bool PointsAt(Rect target) => View.IsShow() && _target.Value == target;

    /// <summary>Whether a goal points at the same button with its own hand.</summary>
    private static bool HasGoalHand(Rect target) => target.Object.Find<UiTutorialBacklightIndicatorView>() is { HandRectTransform.IsActiveInScene: true };

    /// <summary>Lets keys lead to the target first as long as any hand points at it.</summary>
    private void MarkTarget(bool hasHand)
    {
        if (_target.Value is { } target)
            target.Object.Find<Widget>(alsoInactive: true)?.IsMain = hasHand || HasGoalHand(target);
    }

    private void Vanish()
    {
        _closeAction = null;
        MarkTarget(false);
        Hide();
    }

    private void Follow(Rect target)
    {
        var place = View.targetRectTransform;
        // It would lead past an open window.
        place.Object.IsActive = canvases.FocusHolder is not { } window || target.Object.IsWithin(window.Object);
        place.Transform.Position = target.Centre;
        place.SizeDelta = canvases.AreaOf(target).Size / View.Transform.Scale.X;
        View.hand.IsActive = !HasGoalHand(target);
        MarkTarget(true);
        // The hand comes from the middle of the screen, where there is room for it.
        var middle = canvases.Screen.Size / 2;
        place.Transform.LocalScale = new Vector3(target.Centre.X > middle.X ? -1 : 1, target.Centre.Y < middle.Y ? -1 : 1, 1);
    }
}

public sealed class UiAccentHandView : UiView
{
    /// <summary>Covers the target.</summary>
    public required Rect targetRectTransform { get; init; }

    public required SceneObject hand { get; init; }

    /// <summary>Receives the press instead of the target.</summary>
    public required Button buttonClose { get; init; }
}
