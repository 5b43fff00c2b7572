namespace Keepshore.Game.Ui.Layouts;

/// <summary>Keeps notes and panels at the bottom of the screen from covering each other: each one stands above those that appeared before it.</summary>
/// <param name="rise">Height of what stands on its upper edge, in canvas units.</param>
public sealed class Footnote(Rect body, float rise = 0) : Component
{
    private const float Gap = 16;

    private readonly float _lowest = body.AnchoredPosition.Y;
    private LiveSet<Footnote> _notes = null!;

    private Canvas? Canvas => field ??= Object.FindAbove<Canvas>();

    private float Top => body.AnchoredPosition.Y + body.SizeDelta.Y + rise;

    public void Construct(Scene scene) => _notes = scene.Live<Footnote>();

    protected override void OnUpdate()
    {
        float place = _lowest;
        foreach (var note in _notes)
        {
            if (note == this)
                break;
            // A panel that is hidden while the camera is away leaves its place.
            if (note.Canvas?.IsVisible != false)
                place = MathF.Max(place, note.Top + Gap);
        }
        body.AnchoredPosition = body.AnchoredPosition with { Y = place };
    }
}
