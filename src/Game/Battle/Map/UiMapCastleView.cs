using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Ui;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Game.Battle.Map;

/// <summary>One land of the map with the places of its islands.</summary>
public sealed class UiMapBackground : UiView
{
    /// <summary>The route to the next land.</summary>
    public required Image imageConnector { get; init; }

    /// <summary>One place per island, in the order in which the player reaches them.</summary>
    public required IReadOnlyList<SceneObject> uiMapCastleView { get; init; }
}

/// <summary>One island on the map: its ground, its castle, its stars and a badge if it can be attacked.</summary>
public sealed class UiMapCastleView : UiView
{
    public required Image imageGround { get; init; }
    public required UiCastleVisual castleVisual { get; init; }

    /// <summary>The badge over the next island to attack.</summary>
    public required UiView uiMapAttackView { get; init; }

    /// <summary>The badge that replaces it over a hard island.</summary>
    public required UiView uiMapAttackHardView { get; init; }

    /// <summary>Says on that badge whether the squads are ready, or what makes them so.</summary>
    public required Label textHard { get; init; }

    public required UiStarsView uiStarsView { get; init; }
    public bool IsHard { get; set; }

    public void ShowAttack(bool isShown) => (IsHard ? uiMapAttackHardView : uiMapAttackView).Object.IsActive = isShown;
}

/// <summary>The player's progress with an island.</summary>
public enum CastleState
{
    Locked,
    Active,
    Done,
}

/// <summary>The castle of an island, which is also a button.</summary>
public sealed class UiCastleVisual : UiView
{
    public required Button buttonSelect { get; init; }
    public required Image imageCastle { get; init; }

    /// <summary>Highlights the next island to attack.</summary>
    public required SceneObject rootSelect { get; init; }

    public required SceneObject rootLocked { get; init; }
    public required SceneObject rootDone { get; init; }

    /// <summary>The effect of a fresh victory.</summary>
    public required SceneObject rootFxDone { get; init; }

    public required SceneObject rootIsHard { get; init; }
    public required OvroAnimator animator { get; init; }

    public void Show(CastleState state)
    {
        rootLocked.IsActive = state == CastleState.Locked;
        rootSelect.IsActive = state == CastleState.Active;
        rootDone.IsActive = state == CastleState.Done;
        imageCastle.IsGrey = state == CastleState.Locked;
    }

    public void ShowArriveAnimation() => Play("arrive");

    /// <returns>Duration of the animation, in seconds.</returns>
    public float ShowDoneAnimation() => Play("done");

    /// <inheritdoc cref="ShowDoneAnimation"/>
    public float ShowUnlockAnimation() => Play("unlock");

    private float Play(string clip)
    {
        animator.Play(clip);
        return animator.GetClipDuration(clip);
    }
}
