namespace Keepshore.Game.Ui.Layouts;

/// <summary>
/// Keeps notes at the bottom of the screen from covering each other: each one stands above those that appeared before it. One that would cover what it is
/// about stands over the hero instead.
/// </summary>
public sealed class Footnote(Rect body) : Component
{
    private const float Gap = 16;

    /// <summary>Distance from the top of the screen to a note over the hero. It is between the panels and his head.</summary>
    private const float OverHero = 278;

    private readonly float _lowest = body.AnchoredPosition.Y;
    private LiveSet<Footnote> _notes = null!;

    public bool IsOverHero
    {
        get;
        set
        {
            field = value;
            float edge = value ? 1 : 0;
            body.AnchorMin = body.AnchorMin with { Y = edge };
            body.AnchorMax = body.AnchorMax with { Y = edge };
            body.Pivot = body.Pivot with { Y = edge };
        }
    }

    private float Top => IsOverHero ? 0 : body.AnchoredPosition.Y + body.SizeDelta.Y;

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
        body.AnchoredPosition = body.AnchoredPosition with { Y = IsOverHero ? -OverHero : place };
    }
}
