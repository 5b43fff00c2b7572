using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;
using Keepshore.Engine.Solids;

namespace Keepshore.Game.Characters.Cameras;

/// <summary>
/// Opens <see cref="FadingWalls"/> round the hero while they hide him or the thing that he works on, and shows his <see cref="Silhouette"/> while anything
/// else that stands firm hides his chest or head.
/// </summary>
public sealed class WallFader(
    Scene scene, CameraSystem cameras, CameraDirector director, Control control, ICharactersController characters, Clock clock) : ILateTickable
{
    /// <summary>Interval between two checks, in frames of 1/30 s.</summary>
    private const int CheckInterval = 6;

    /// <summary>Heights above the hero's feet that must be visible, in metres. The lowest one also stands for the mark that he stops on.</summary>
    private const float ShinHeight = .3f, ChestHeight = 1, HeadHeight = 1.7f;

    /// <summary>Height of the point that must be visible on the thing he works on, above its ground, in metres.</summary>
    private const float WorkHeight = .4f;

    /// <summary>Time before the hero goes behind a wall at which it begins to open, in seconds. He would vanish for a moment otherwise.</summary>
    private const float Foresight = .3f;

    /// <summary>Distance from the hero's middle to his sides, in metres. Posts and masts, which are thinner, don't count.</summary>
    private const float HalfWidth = .3f;

    /// <summary>Radius from which a model is ground, which hides nobody, in metres.</summary>
    private const float MinGroundRadius = 12;

    private readonly LiveSet<FadingWalls> _walls = scene.Live<FadingWalls>();
    private readonly LiveSet<Model> _models = scene.Live<Model>();

    public void LateTick()
    {
        if (!clock.Every(CheckInterval))
            return;
        var hero = director.IsIdle && control.IsFree(Controls.Camera) ? characters.PlayerMain : null;
        foreach (var walls in _walls)
            walls.SetFaded(hero is not null && Hides(walls, hero));
        if (characters.PlayerMain?.Object.Get<Silhouette>() is { } silhouette)
            silhouette.IsEnabled = hero is not null && IsCovered(hero.Transform.Position);
    }

    private bool IsCovered(Vector3 hero) => IsCovered(hero, ChestHeight) || IsCovered(hero, HeadHeight);

    /// <summary>Whether his middle and one of his sides are hidden at one height, by one thing or by several.</summary>
    private bool IsCovered(Vector3 hero, float height)
    {
        var (middle, side) = (hero + Vector3.UnitY * height, Vector3.UnitX * HalfWidth);
        return IsBehindSomething(middle) && (IsBehindSomething(middle - side) || IsBehindSomething(middle + side));
    }

    private bool IsBehindSomething(Vector3 point)
    {
        foreach (var model in _models)
        {
            // People, goods and whatever else moves cast no shadow.
            if (model.CastsShadow && model.Ball.Radius < MinGroundRadius && model.Hides(point, cameras.View.Position)
                && cameras.View.Layers.Overlap(model.Object.Layer) && model.Object.FindAbove<FadingWalls>() is null)
                return true;
        }
        return false;
    }

    private bool Hides(FadingWalls walls, CharacterView hero)
    {
        var (eye, place) = (cameras.View.Position, hero.Transform.Position);
        return Hides(walls, place, eye)
            || (hero.Agent is { Velocity: var velocity } && velocity != Vector3.Zero && Hides(walls, place + velocity * Foresight, eye))
            || (hero.Blackboard.ResourceObject.Present is { } work && walls.Hides(work.Transform.Position + Vector3.UnitY * WorkHeight, eye));
    }

    private static bool Hides(FadingWalls walls, Vector3 hero, Vector3 eye)
        => walls.Hides(hero + Vector3.UnitY * ShinHeight, eye) || walls.Hides(hero + Vector3.UnitY * ChestHeight, eye)
            || walls.Hides(hero + Vector3.UnitY * HeadHeight, eye);
}

/// <summary>Lets <see cref="WallFader"/> open the models on and below its object.</summary>
public sealed class FadingWalls : Component, IFading
{
    private const float OpenAlpha = .12f, FadeTime = .25f;

    private TweenSystem _tweens = null!;
    private bool _isFaded;
    private Tween _fade;

    public float Alpha
    {
        get;
        set
        {
            field = value;
            SetOpacity(Object);
        }
    } = 1;

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    internal void SetFaded(bool isFaded)
    {
        if (_isFaded != isFaded)
        {
            _isFaded = isFaded;
            _fade.Kill();
            _fade = _tweens.Fade(this, isFaded ? OpenAlpha : 1, FadeTime).TiedTo(this);
        }
        else if (isFaded)
        {
            // Something may have been added, such as a bolt to the ballista.
            SetOpacity(Object);
        }
    }

    internal bool Hides(Vector3 point, Vector3 eye) => Hides(Object, point, eye);

    private static bool Hides(SceneObject part, Vector3 point, Vector3 eye)
    {
        for (int i = 0; i < part.Components.Count; i++)
        {
            if (part.Components[i] is Model { IsLive: true } model && model.Hides(point, eye))
                return true;
        }
        for (int i = 0; i < part.Children.Count; i++)
        {
            if (Hides(part.Children[i], point, eye))
                return true;
        }
        return false;
    }

    private void SetOpacity(SceneObject part)
    {
        for (int i = 0; i < part.Components.Count; i++)
        {
            if (part.Components[i] is Model model)
                model.Opacity = Alpha;
        }
        for (int i = 0; i < part.Children.Count; i++)
            SetOpacity(part.Children[i]);
    }
}
