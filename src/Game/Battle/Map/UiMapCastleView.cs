using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Ui;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Game.Battle.Map;

/// <summary>One land of the map, with places for islands in the order of the journey.</summary>
public sealed class UiMapBackground : UiView
{
    /// <summary>Shows the way to the next land.</summary>
    public required Image imageConnector { get; init; }

    /// <summary>One for each island.</summary>
    public required IReadOnlyList<SceneObject> uiMapCastleView { get; init; }
}

/// <summary>One island on the map: its ground, its castle, and what is said about it.</summary>
public sealed class UiMapCastleView : UiView
{
    public required Image imageGround { get; init; }

    public required UiCastleVisual castleVisual { get; init; }

    /// <summary>Calls the player to attack.</summary>
    public required UiView uiMapAttackView { get; init; }

    /// <summary>The same for an island that is harder than its neighbours.</summary>
    public required UiView uiMapAttackHardView { get; init; }

    public required UiStarsView uiStarsView { get; init; }

    public bool IsHard { get; set; }

    public void ShowAttack(bool isShown) => (IsHard ? uiMapAttackHardView : uiMapAttackView).Object.IsActive = isShown;
}

/// <summary>How far the player has come with an island.</summary>
public enum CastleState
{
    Locked,
    Active,
    Done,
}

/// <summary>The castle of an island, which can be pressed.</summary>
public sealed class UiCastleVisual : UiView
{
    public required Button buttonSelect { get; init; }

    public required Image imageCastle { get; init; }

    /// <summary>Seen while it is the next to attack.</summary>
    public required SceneObject rootSelect { get; init; }

    public required SceneObject rootLocked { get; init; }

    public required SceneObject rootDone { get; init; }

    /// <summary>Bursts out when it has just been won.</summary>
    public required SceneObject rootFxDone { get; init; }

    public required SceneObject rootIsHard { get; init; }

    public required OvroAnimator animator { get; init; }

    public void Show(CastleState state)
    {
        (rootLocked.IsActive, rootSelect.IsActive, rootDone.IsActive) = (state == CastleState.Locked, state == CastleState.Active, state == CastleState.Done);
        imageCastle.IsGrey = state == CastleState.Locked;
    }

    public void ShowArriveAnimation() => Play("arrive");

    /// <returns>Its seconds.</returns>
    public float ShowDoneAnimation() => Play("done");

    /// <inheritdoc cref="ShowDoneAnimation"/>
    public float ShowUnlockAnimation() => Play("unlock");

    private float Play(string clip)
    {
        animator.Play(clip);
        return animator.GetClipDuration(clip);
    }
}
