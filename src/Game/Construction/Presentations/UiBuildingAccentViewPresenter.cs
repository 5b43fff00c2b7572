using Keepshore.Engine.Atmospheres;
using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Construction.Presentations;

/// <summary>A page about one building: its name, its level and the gain of that level.</summary>
public interface IUiBuildingAccentViewPresenter
{
    /// <param name="closeAction">Called once, when the page closes or is replaced by another one.</param>
    void Open(GameEntity entity, Action? closeAction);

    void Close();
}

/// <inheritdoc cref="IUiBuildingAccentViewPresenter"/>
public sealed class UiBuildingAccentViewPresenter(
    IUiCanvasProvider canvas, IDynamicCanvasProvider dynamicCanvas, IBuildingsProvider buildings, TweenSystem tweens)
    : UiPresenter<UiBuildingAccentView>, IUiBuildingAccentViewPresenter
{
    /// <summary>Seconds in which the fog withdraws. Shorter than the page's fade, since the fog disappears with the page.</summary>
    private const float LiftTime = .15f;

    private bool _isOpen;
    private Action? _closeAction;
    private Tween _fog;

    /// <summary>Progress of the fog, from 0 (in the distance) to 1 (close around the building).</summary>
    private float _fogProgress;

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
    }

    public void Open(GameEntity entity, Action? closeAction)
    {
        Close();
        (_isOpen, _closeAction) = (true, closeAction);
        ShowOthers(false);
        Write(entity.Building);
        View.OpenInFront(this);
        MoveFog(1, View.fogEnableDuration);
    }

    public void Close()
    {
        if (!_isOpen)
            return;
        var close = _closeAction;
        (_isOpen, _closeAction) = (false, null);
        ShowOthers(true);
        MoveFog(0, LiftTime);
        View.HideAnimation(this);
        close?.Invoke();
    }

    /// <summary>Hides the other canvases while the page is open.</summary>
    private void ShowOthers(bool value) => canvas.Canvas.IsVisible = dynamicCanvas.Canvas.IsVisible = value;

    /// <summary>Moves the fog that hides the world around the building.</summary>
    private void MoveFog(float progress, float seconds)
    {
        _fog.Kill();
        _fog = tweens.Value(_fogProgress, progress, seconds, now =>
        {
            _fogProgress = now;
            View.fog.HazeStart = float.Lerp(View.fogLimit, View.fogStart, now);
            View.fog.HazeEnd = MathF.Max(View.fog.HazeStart + 1, float.Lerp(View.fogLimit, View.fogEnd, now));
        }).InRealTime().TiedTo(View);
    }

    private void Write(BuildingView building)
    {
        View.textCaption.Text = building.GetCaptionLocalize();
        View.textLevel.Text = $"{building.Level}";
        var lines = View.collectionUiItemBuildingUpgradeView;
        lines.Clear();
        bool hasWords = building.HasOverrideDescription(out _);
        if (building.Level > 1 && !hasWords)
        {
            foreach (var change in BuildingComparison.Compare(building, building.Level, buildings))
            {
                var line = lines.AddItem();
                line.textCaptionUpgradeTitle.Text = Translate(change.CaptionKey);
                line.textValueBefore.Text = change.Before;
                line.textValueAfter.Text = change.After;
            }
        }
        // A page without any line shows the description.
        View.textCaptionUpgradeTitle.Text = building.GetDescriptionLocalize();
        View.textCaptionUpgradeTitle.Object.IsActive = hasWords || lines.Count() == 0;
    }
}

/// <summary>The page about a building that has reached a new level.</summary>
public sealed class UiBuildingAccentView : UiWindowView
{
    public required Label textCaption { get; init; }
    public required Label textLevel { get; init; }

    /// <summary>The building's description, shown instead of changed values.</summary>
    public required Label textCaptionUpgradeTitle { get; init; }

    public required UiCollection<UiItemBuildingUpgradeView> collectionUiItemBuildingUpgradeView { get; init; }

    /// <summary>Replaces the atmosphere of the level while the page is open.</summary>
    public required Atmosphere fog { get; init; }

    /// <summary>Distance from the camera at which the fog starts once it is close, in metres.</summary>
    public int fogStart { get; init; } = 25;

    /// <summary><see cref="Atmosphere.HazeEnd"/> once the fog is close, in metres.</summary>
    public int fogEnd { get; init; } = 40;

    /// <summary>Distance from the camera at which the fog starts while it is in the distance, in metres.</summary>
    public int fogLimit { get; init; } = 100;

    public float fogEnableDuration { get; init; } = 2;
}

/// <summary>One value before and after the upgrade.</summary>
public sealed class UiItemBuildingUpgradeView : UiView
{
    public required Label textCaptionUpgradeTitle { get; init; }
    public required Label textValueBefore { get; init; }
    public required Label textValueAfter { get; init; }
}
