using System.Numerics;
using Keepshore.Engine.Atmospheres;
using Keepshore.Engine.Display;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Particles;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Timing;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>Draws the scene through a view, except for its canvases.</summary>
internal sealed class WorldRenderer : IDisposable
{
    /// <summary>Which solids a pass draws. Only models that stand firm cast shadows.</summary>
    private enum Share { All, Firm, Moving }

    /// <summary>Width of an outline as a share of the picture's height.</summary>
    private const float OutlineWidth = .0045f;

    /// <summary>Share by which the depth of things in the foreground is reduced, so that tall people within two steps don't hide them.</summary>
    internal const float ForegroundLift = .13f;

    private readonly Clock _clock;
    private readonly Quality _quality;
    private readonly LiveSet<Atmosphere> _atmospheres;
    private readonly LiveSet<ParticleEmitter> _emitters;
    private readonly LiveSet<Foreground> _foregrounds;
    private readonly FigureSet _figures;
    private readonly ShadowMap _shadowMap;
    private readonly SeaPainter _sea;
    private readonly SilhouettePainter _silhouettes;
    private readonly UnlitPainter _unlit;

    /// <summary>Draws solids without shadows.</summary>
    private readonly GpuProgram _solid;

    /// <summary>Draws solids with the shadows that fall on them, which takes longer.</summary>
    private readonly GpuProgram _shaded;

    private readonly GpuProgram _outline;
    private readonly DrawList _draws;

    /// <summary>The moving things on which no shadow falls, if the others are drawn with shadows.</summary>
    private readonly DrawList _sunny;

    private readonly OpenedPainter _opened;
    private Atmosphere _air = new();

    public WorldRenderer(GameLoop loop, GpuPrograms programs, ShadowTargets shadows)
    {
        _clock = loop.Clock;
        _quality = loop.Quality;
        _atmospheres = loop.Scene.Live<Atmosphere>();
        _emitters = loop.Scene.Live<ParticleEmitter>();
        _foregrounds = loop.Scene.Live<Foreground>();
        _figures = new FigureSet(loop.Scene, loop.Clock);
        _shadowMap = new ShadowMap(programs, shadows, loop.Log);
        _sea = new SeaPainter(loop.Scene, programs);
        _silhouettes = new SilhouettePainter(loop.Scene, _figures, programs, loop.Log);
        _unlit = new UnlitPainter(loop, programs);
        _solid = programs.Get("solid.vert", "plain.frag");
        _shaded = programs.Get("solid.vert", "shaded.frag");
        _outline = programs.Get("outline.vert", "plain.frag");
        _draws = new DrawList(loop.Log);
        _sunny = new DrawList(loop.Log);
        _opened = new OpenedPainter(loop.Scene, programs, loop.Log);
    }

    /// <summary>Updates the renderer's data from the scene. Called once per frame, before any drawing.</summary>
    public void Prepare()
    {
        foreach (var live in _atmospheres)
            _air = live;
        _figures.Refresh();
        _shadowMap.Update(Vector3.Normalize(_air.Sun), _figures);
    }

    /// <summary>Draws the world, except for what is transparent in an opening.</summary>
    public void Draw(View view)
    {
        _opened.Clear();
        DrawState.Solid(view.Size);
        Rlgl.ClearColor(_air.Haze.R, _air.Haze.G, _air.Haze.B, 255);
        Rlgl.ClearScreenBuffers();
        if (_silhouettes.IsNeeded)
        {
            // Only what stands firm is drawn before the silhouettes. People, goods and leaves hide or cover an object without a trace of its silhouette.
            DrawSolids(view, view.Layers, _quality.HasShadows, Share.Firm);
            _silhouettes.Draw(view);
            DrawSolids(view, view.Layers, _quality.HasShadows, Share.Moving);
        }
        else
            DrawSolids(view, view.Layers, _quality.HasShadows);
        if (!_opened.IsEmpty)
            DrawAroundOpening(view);
        DrawForegrounds(view);
        DrawOutlines(view);
        _sea.Draw(view, _air, (float)(_clock.Time % SeaPainter.Period));
        _unlit.Draw(view);
        Rlgl.DisableShader();
    }

    /// <summary>Draws the rings at the feet of people, over the marks on the ground.</summary>
    public void DrawRings(View view)
    {
        _unlit.DrawRings(view);
        Rlgl.DisableShader();
    }

    /// <summary>Draws what is transparent in an opening, over the rest of the world.</summary>
    public void DrawOpened(View view)
    {
        if (_opened.IsEmpty)
            return;
        DrawState.Faded(view.Size);
        _opened.FindArea(view).Clip();
        UseOpenedLight(view);
        _opened.DrawInside();
        Rlgl.DisableShader();
    }

    /// <summary>Draws the pieces that fly over the canvases. Nothing drawn before hides them.</summary>
    public void DrawOverlay(View view)
    {
        Gather(view, Layers.Overlay);
        if (_draws.IsEmpty)
            return;
        DrawState.Solid(view.Size);
        // Clears only the depth buffer; the colours are the finished picture.
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
        UseLight(_solid, view.WorldToClip);
        _draws.Draw();
        Rlgl.DisableShader();
    }

    /// <summary>Draws a view into a picture with a transparent background, without shadows.</summary>
    public void DrawInto(PixelTarget target, View view)
    {
        BeginPicture(target);
        DrawSolids(view, view.Layers, false);
        DrawOutlines(view);
        EndPicture();
    }

    /// <summary>Draws a single solid into a picture.</summary>
    public void DrawInto(PixelTarget target, Solid solid, in Matrix4x4 place, in Matrix4x4 toClip)
    {
        BeginPicture(target);
        _draws.Clear();
        _draws.Add(new Instance(place));
        _draws.Close(_figures.GroupOf(solid));
        UseLight(_solid, toClip);
        // The sun of such a picture is behind the viewer, whatever the atmosphere of the level.
        _solid.Set("sun", Vector3.Normalize(new Vector3(-.3f, -.6f, 1)));
        _solid.Set("sunLight", new Vector3(.72f, .68f, .6f));
        _draws.Draw();
        EndPicture();
    }

    public void Dispose()
    {
        _figures.Dispose();
        _shadowMap.Dispose();
        _sea.Dispose();
        _silhouettes.Dispose();
        _unlit.Dispose();
        _draws.Dispose();
        _sunny.Dispose();
        _opened.Dispose();
    }

    private static void BeginPicture(PixelTarget target)
    {
        target.Begin();
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
    }

    private static void EndPicture()
    {
        Rlgl.DisableShader();
        PixelTarget.End();
    }

    private void DrawSolids(View view, Layers layers, bool hasShadows, Share share = Share.All)
    {
        Gather(view, layers, share, hasShadows);
        DrawGathered(view, hasShadows);
    }

    private void DrawGathered(View view, bool hasShadows)
    {
        if (hasShadows)
        {
            UseLight(_solid, view.WorldToClip);
            _sunny.Draw();
            // Only the parts that may lie in shadow need the slower program.
            UseShadedLight(_shaded, view);
            _draws.Draw(SolidPart.Shaded);
        }
        UseLight(_solid, view.WorldToClip);
        _draws.Draw(hasShadows ? SolidPart.Sunny : SolidPart.Whole);
    }

    /// <summary>
    /// Draws the solids that hide the opening, except for what is transparent. Only in the part of the screen with the opening do they need the slower
    /// program.
    /// </summary>
    private void DrawAroundOpening(View view)
    {
        _draws.Clear();
        _sunny.Clear();
        _opened.CopyTo(_draws);
        var (opening, screen) = (_opened.FindArea(view), new PixelArea(0, 0, (int)view.Size.X, (int)view.Size.Y));
        foreach (var rest in (ReadOnlySpan<PixelArea>)
            [screen with { Right = opening.Left }, screen with { Left = opening.Right }, opening with { Bottom = 0, Top = opening.Bottom },
                opening with { Bottom = opening.Top, Top = screen.Top }])
        {
            rest.Clip();
            DrawGathered(view, _quality.HasShadows);
        }
        opening.Clip();
        UseOpenedLight(view);
        _opened.DrawOutside(view);
        DrawState.Solid(view.Size);
    }

    private void Gather(View view, Layers layers, Share share = Share.All, bool hasShadows = false)
    {
        _draws.Clear();
        _sunny.Clear();
        foreach (var group in _figures.Groups)
        {
            foreach (var figure in group.Figures)
            {
                if (share == (figure.Model.CastsShadow ? Share.Moving : Share.Firm) || !figure.IsSeen(view, layers))
                    continue;
                if (figure.Model.Opacity < 1)
                    _opened.Add(figure);
                else if (hasShadows && !figure.Model.CastsShadow && _shadowMap.LeavesInSun(figure))
                    _sunny.Add(figure.Instance);
                else
                    _draws.Add(figure.Instance);
            }
            _draws.Close(group);
            _sunny.Close(group);
        }
        if (share == Share.Firm)
            return;
        foreach (var emitter in _emitters)
        {
            if (emitter.Count > 0 && emitter.Kind.Solid is { } solid && layers.Overlap(emitter.Object.Layer))
                AddParticles(view, emitter, solid);
        }
    }

    /// <summary>Draws some objects once more, as if they were nearer.</summary>
    private void DrawForegrounds(View view)
    {
        if (_foregrounds.Count == 0)
            return;
        _draws.Clear();
        foreach (var foreground in _foregrounds)
            _figures.Gather(view, foreground.Object, _draws);
        UseLight(_solid, view.Nearer(ForegroundLift));
        _draws.Draw();
    }

    private void DrawOutlines(View view)
    {
        if (!_quality.HasOutlines)
            return;
        _draws.Clear();
        foreach (var group in _figures.Groups)
        {
            foreach (var figure in group.Figures)
            {
                if (figure.Model.Outline is { A: > 0 } colour && figure.IsSeen(view, view.Layers))
                    _draws.Add(figure.Instance with { Tint = colour });
            }
            _draws.Close(group);
        }
        // Draws only the inner sides of the enlarged solid, which count as front faces in a left-handed world. The solid itself covers them all except
        // for the rim.
        Rlgl.SetCullFace(DrawState.CullBack);
        _outline.Use();
        _outline.Set("toClip", view.WorldToClip);
        _outline.Set("thickness", new Vector2(view.Size.Y / view.Size.X, 1) * (OutlineWidth * 2));
        _draws.Draw();
        Rlgl.SetCullFace(DrawState.CullFront);
    }

    private void AddParticles(View view, ParticleEmitter emitter, Solid solid)
    {
        foreach (ref readonly var particle in emitter.Particles)
        {
            if (ParticleLook.IsSeen(particle, view))
                _draws.Add(emitter.Kind.ToInstance(particle, Matrix4x4.CreateFromAxisAngle(particle.Axis, float.DegreesToRadians(particle.Angle))));
        }
        _draws.Close(_figures.GroupOf(solid));
    }

    private void UseShadedLight(GpuProgram program, View view)
    {
        UseLight(program, view.WorldToClip);
        program.Set("toSun", _shadowMap.ToMap);
        program.Set("heightScale", _shadowMap.HeightScale);
        program.SetTexture("shadowMap", _shadowMap.Texture);
    }

    private void UseOpenedLight(View view)
    {
        UseShadedLight(_opened.Program, view);
        _opened.Program.Set("hasShadows", _quality.HasShadows);
    }

    private void UseLight(GpuProgram program, in Matrix4x4 toClip)
    {
        program.Use();
        program.Set("toClip", toClip);
        program.Set("sun", Vector3.Normalize(_air.Sun));
        program.Set("sunLight", _air.SunLight);
        program.Set("skyLight", _air.SkyLight);
        program.Set("groundLight", _air.GroundLight);
        program.SetHaze(_air);
    }
}
