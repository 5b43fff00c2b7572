using Keepshore.Engine.Objects;
using Keepshore.Game.Services;
using Keepshore.Game.Ui;

namespace Keepshore.Playtest.Harness;

/// <summary>Holds when exactly one view of this class is active.</summary>
public sealed class UiViewActive<T>(Scene scene, bool projectScope) : ICondition where T : UiView
{
    public bool Satisfied() => scene.FindViews<T>(projectScope, alsoInactive: false).Count == 1;

    public override string ToString() => $"Active view({typeof(T).Name})";
}

/// <summary>
/// Holds when the view of this class exists but is hidden. If the class is abstract, several views may derive from it, and the first one counts.
/// </summary>
public sealed class UiViewInactive<T>(Scene scene, bool projectScope) : ICondition where T : UiView
{
    public bool Satisfied() => scene.FindViews<T>(projectScope, alsoInactive: true) is { Count: > 0 } views
        && (views.Count == 1 || typeof(T).IsAbstract) && !views[0].Object.IsActive;

    public override string ToString() => $"Inactive view({typeof(T).Name})";
}

file static class ViewSearch
{
    /// <summary>Leaves out the views of the tutorial and of the debug tools.</summary>
    public static List<T> FindViews<T>(this Scene scene, bool projectScope, bool alsoInactive) where T : UiView
    {
        var views = scene.FindAll<T>(alsoInactive);
        views.RemoveAll(view => view.Object.FindAbove<ProjectObjects>() is not null != projectScope || IsBelow(view, CanvasName.CanvasTutorial)
            || IsBelow(view, CanvasName.CanvasDebug));
        return views;
    }

    private static bool IsBelow(UiView view, string canvas)
    {
        var at = view.Object;
        while (at is not null && at.Name != canvas)
            at = at.Parent;
        return at is not null;
    }
}
