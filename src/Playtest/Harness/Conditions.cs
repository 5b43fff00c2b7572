using Keepshore.Engine.Animation;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Progression.Hints;

namespace Keepshore.Playtest.Harness;

/// <summary>A condition for which a script waits. Its text names it, or says why it doesn't hold yet.</summary>
public interface ICondition
{
    bool Satisfied();
}

/// <summary>A condition that calls a method.</summary>
public sealed class BoolCondition(Func<bool> condition, string description) : ICondition
{
    public bool Satisfied() => condition();

    public override string ToString() => $"{nameof(BoolCondition)}({description})";
}

/// <summary>The level of this name is active.</summary>
public sealed class SceneLoaded(LevelSwitch levels, string name) : ICondition
{
    public bool Satisfied() => levels.Active == name;

    public override string ToString() => $"{nameof(SceneLoaded)}({name})";
}

/// <summary>There is an active object with this name, or with this path of names, such as "Shop/Close".</summary>
public class ObjectAppeared(Scene scene, string path) : ICondition
{
    /// <summary>The object found by the latest check.</summary>
    public SceneObject? Obj { get; private set; }

    public virtual bool Satisfied() => (Obj = scene.FindNamed(path)) is not null;

    public override string ToString() => $"{GetType().Name}({path})";
}

/// <summary>There is no active object with this name or path.</summary>
public sealed class ObjectDisappeared(Scene scene, string path) : ObjectAppeared(scene, path)
{
    public override bool Satisfied() => !base.Satisfied();
}

/// <summary>There is an active component of this type.</summary>
public sealed class ObjectAppeared<T>(Scene scene) : ICondition where T : Component
{
    public bool Satisfied() => scene.Find<T>() is not null;

    public override string ToString() => $"{nameof(ObjectAppeared<>)}({typeof(T).Name})";
}

/// <summary>There is no active component of this type.</summary>
public sealed class ObjectDisappeared<T>(Scene scene) : ICondition where T : Component
{
    public bool Satisfied() => scene.Find<T>() is null;

    public override string ToString() => $"{nameof(ObjectDisappeared<>)}({typeof(T).Name})";
}

/// <summary>A named object plays a clip.</summary>
public sealed class ObjectAnimationPlaying(Scene scene, string objectName, string clip) : ICondition
{
    public bool Satisfied() => scene.FindNamed(objectName)?.Get<Animator>()?.IsPlaying(clip) == true;

    public override string ToString() => $"{nameof(ObjectAnimationPlaying)}({objectName}, {clip})";
}

/// <summary>A condition that holds as soon as no fault is found. Its text is the fault.</summary>
public abstract class FaultCondition : ICondition
{
    public bool Satisfied() => FindFault() is null;

    public override string ToString() => FindFault() ?? GetType().Name;

    protected abstract string? FindFault();
}

/// <summary>An object has a component of this type.</summary>
public sealed class ComponentAccessible<T>(SceneObject? target) : FaultCondition where T : Component
{
    protected override string? FindFault()
        => target is null ? "The scene object was not found"
            : target.Get<T>() is null ? $"The scene object {target.Name} does not have a {typeof(T).Name} component attached" : null;
}

/// <summary>
/// A press on the centre of a control hits it, or the hand that points at it, because nothing else lies in front of it and the player can have noticed its
/// window.
/// </summary>
public sealed class ControlInReach(CanvasSystem canvases, Widget control) : FaultCondition
{
    protected override string? FindFault()
        => canvases.Hit(canvases.ToScreen(control.Rect)) is not { } hit ? $"{control.Object.Name} is not seen"
            : hit.FindAbove<Widget>() != control && hit.FindAbove<UiAccentHandView>() is null
                ? $"{control.Object.Name} lies under {hit.Name} of {hit.FindAbove<Canvas>()!.Object.Name}"
            : hit.FindAbove<Group>() is { IsInteractable: false } ? $"{control.Object.Name} takes no press yet" : null;
}

/// <summary>A named object has the expected state.</summary>
public abstract class ObjectCondition(Scene scene, string kind, string objectName) : FaultCondition
{
    protected string ObjectName => objectName;

    protected sealed override string? FindFault()
    {
        if (scene.FindNamed(objectName) is { } found)
            return Compare(found);
        return $"{kind} {objectName} {(scene.FindNamed(objectName, alsoInactive: true) is null ? "does not exist" : "is inactive")}";
    }

    protected abstract string? Compare(SceneObject found);
}

/// <summary>A label has this text.</summary>
public sealed class LabelTextAppeared(Scene scene, string objectName, string text) : ObjectCondition(scene, "Label object", objectName)
{
    protected override string? Compare(SceneObject found)
        => found.Get<Label>() is not { } label ? $"Label object {ObjectName} has no Text attached"
            : label.Text != text ? $"Label {ObjectName}\n text expected: {text},\n actual: {label.Text}" : null;
}

/// <summary>A toggle is on, or off.</summary>
public sealed class ToggleValueAppeared(Scene scene, string objectName, bool value) : ObjectCondition(scene, "Toggle object", objectName)
{
    protected override string? Compare(SceneObject found)
        => found.Get<Toggle>() is not { } toggle ? $"Toggle object {ObjectName} has no Toggle attached"
            : toggle.IsOn != value ? $"Toggle {ObjectName}\n value expected: {value},\n actual: {toggle.IsOn}" : null;
}

/// <summary>A slider has this value, within floating-point precision.</summary>
public sealed class AssertSliderValue(Scene scene, string objectName, float value) : ObjectCondition(scene, "Slider object", objectName)
{
    protected override string? Compare(SceneObject found)
        => found.Get<Slider>() is not { } slider ? $"Slider object {ObjectName} has no Slider attached"
            : !IsNear(slider.Value) ? $"Slider {ObjectName}\n value expected: {value},\n actual: {slider.Value}" : null;

    private bool IsNear(float actual)
        => MathF.Abs(actual - value) < MathF.Max(.000001f * MathF.Max(MathF.Abs(actual), MathF.Abs(value)), float.Epsilon * 8);
}

/// <summary>A closed interval of numbers.</summary>
public readonly record struct Interval(float Origin, float End)
{
    public override string ToString() => $"{nameof(Origin)}: {Origin}, {nameof(End)}: {End}";
}

/// <summary>The rotation of an object on the screen lies in an interval of degrees from 0 to 360.</summary>
public sealed class ObjectRotationZCondition(Scene scene, string objectName, Interval interval) : ObjectCondition(scene, "Object", objectName)
{
    protected override string? Compare(SceneObject found)
    {
        // Rounding removes the small errors of the calculation.
        float z = MathF.Round(float.RadiansToDegrees(MathF.Atan2(found.Transform.Right.Y, found.Transform.Up.Y)), 3);
        z = z < 0 ? z + 360 : z;
        return z >= interval.Origin && z <= interval.End ? null : $"Object {ObjectName}\n z expected inside: {interval},\n actual: {z}";
    }
}

/// <summary>Finds objects by the names in scripts.</summary>
internal static class SceneSearch
{
    /// <summary>Returns the first object of this name, or at the end of this path of names.</summary>
    public static SceneObject? FindNamed(this Scene scene, string path, bool alsoInactive = false)
    {
        string[] names = path.Split('/', 2);
        return scene.Roots.Select(Search).FirstOrDefault(static found => found is not null);

        SceneObject? Search(SceneObject at)
        {
            if (!alsoInactive && !at.IsActive)
                return null;
            if (at.Name == names[0] && at.FindPath(names.ElementAtOrDefault(1) ?? "") is { } found && (alsoInactive || found.IsActiveInScene))
                return found;
            return at.Children.Select(Search).FirstOrDefault(static below => below is not null);
        }
    }
}
