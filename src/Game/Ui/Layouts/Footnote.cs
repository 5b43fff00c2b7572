namespace Keepshore.Game.Ui.Layouts;

/// <summary>Keeps notes at the bottom of the screen from covering each other: each one stands above those that appeared before it.</summary>
public sealed class Footnote(Rect body) : Component
{
    private const float Gap = 16;

    private readonly float _lowest = body.AnchoredPosition.Y;
    private LiveSet<Footnote> _notes = null!;

    private float Top => body.AnchoredPosition.Y + body.SizeDelta.Y;

    public void Construct(Scene scene) => _notes = scene.Live<Footnote>();

    protected override void OnUpdate()
    {
        float place = _lowest;
        foreach (var note in _notes)
        {
            if (note == this)
                break;
            place = MathF.Max(place, note.Top + Gap);
        }
        body.AnchoredPosition = body.AnchoredPosition with { Y = place };
    }
}
