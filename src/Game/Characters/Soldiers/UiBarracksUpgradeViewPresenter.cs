/*
 * Fills the upgrade window of a building that keeps a squad. Initialize creates the stage for the
 * live picture and must run before ShowLevel, which writes the caption, rank marks, picture, stars
 * and power of one building entity. The inherited HasUpgrade decides whether stars and power stand
 * there at once or are animated. While the window is up, a hold delays the town's unlocks; the
 * view's hide event leads to End, which clears the picture and releases the hold.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Presentations;
using Keepshore.Game.Buildings.Upgrades;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Ui;
using Keepshore.Game.Visuals.Flying;
using R3;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>The window of a squad's building: the squad itself, its stars and its power, and the next level.</summary>
public interface IUiBarracksUpgradeViewPresenter : IUpgradeWindow;

/// <inheritdoc cref="IUiBarracksUpgradeViewPresenter"/>
public sealed class UiBarracksUpgradeViewPresenter(
    ICurrencyController purse, IUpgradeProvider upgrades, Claims claims, CoinTickets tickets, UiFxViewPresenter effects, GameConfig config, IBuildingsProvider buildings, BuildingComparison comparison,
    IBuildingsController town, ICharactersController characters, TweenSystem tweens, Scene scene)
    : UpgradeWindowPresenter<UiBarracksUpgradeView>(purse, upgrades, claims, tickets, effects, config), IUiBarracksUpgradeViewPresenter
{
    private const float CountingTime = 1.5f, StarTime = .5f;

    private readonly GameConfig _config = config;
    private SquadStage _stage = null!;
    /// <summary>
    /// Not null while the unlocks are held. ShowLevel may run again in an open window, and ??= then
    /// keeps the one hold instead of taking a second that nobody would release.
    /// </summary>
    private IDisposable? _hold;
    private Tween _stars;
    private Tween _counting;

    /// <summary>
    /// ShowLevel copes with a building that has no next level: it turns on maxRankRoot and gives
    /// ShowPower no second number.
    /// </summary>
    protected override bool ShowsHighestLevel => true;

    public override void Initialize()
    {
        base.Initialize();
        _stage = new SquadStage(characters, scene, View.squadPicture);
        View.StartHidden(Close, View.buttonClose, View.buttonCloseBack);
        // The clean-up hangs on the hide event and not on the two buttons, so that it doesn't
        // matter what hid the view.
        View.OnHide.Subscribe(_ => End()).TiedTo(Disposables);
    }

    /// <summary>
    /// Returns early if the building has no current squad or the config doesn't know its character.
    /// The window's texts then stay as they were, and no hold is taken.
    /// </summary>
    protected override void ShowLevel(GameEntity entity)
    {
        if (entity.ProductionAdvancedCharacter.Data.GetCurrentProductionAdvancedCharacterData is not { } squad || _config.GetCharacterDataById(squad.Character) is not { } kind)
            return;
        // Delayed until the window has closed, so that the camera can show what the new level unlocks.
        _hold ??= town.HoldUnlocks();
        View.textCaption.Text = Translate(kind.GetCaptionTemplateLocalize);
        // The lookup uses the present level, not the next: at level 3, a missing entry for 3 means
        // that 3 is the highest, and strength at level 4 is never asked for.
        bool isHighest = !entity.BuildingView.BuildingView.UpgradeData!.HasDataForLevel(entity.BuildingView.BuildingView.Level, out _);
        View.maxRankRoot.IsActive = isHighest;
        View.nextKind.IsActive = !isHighest && entity.ProductionAdvancedCharacter.Data.IsNextLevelBetter;
        // Can only turn the mark off. With a plain assignment it would light up wherever a next
        // level exists, whatever was set before.
        View.maxLevelObject.IsActive &= !isHighest;
        _stage.Show(squad, isCheering: HasUpgrade);
        ShowStars(squad.StarsCount);
        var building = entity.BuildingView.BuildingView;
        ShowPower(comparison.GetStrength(building, building.Level), isHighest ? null : comparison.GetStrength(building, building.Level + 1));
    }

    protected override string Describe(RequiredBuildingData required) => Localization.Describe(required, buildings);

    private void End()
    {
        _stage.Clear();
        _hold?.Dispose();
        // Without this, ??= in ShowLevel would keep the released hold at the next opening, and the
        // unlocks would no longer wait.
        _hold = null;
    }

    /// <summary>Shows the stars of a level; after an upgrade they appear one after the other.</summary>
    private void ShowStars(int count)
    {
        // Must come before the stars are hidden, or a sequence still running from an earlier call
        // would switch some of them on again.
        _stars.Kill();
        foreach (var star in View.stars)
            star.IsActive = false;
        if (!HasUpgrade)
        {
            for (int i = 0; i < count; i++)
                View.stars[i].IsActive = true;
            return;
        }
        _stars = tweens.Sequence().InRealTime().TiedTo(View);
        for (int i = 0; i < count; i++)
        {
            // Read here and not inside the callback: the loop has a single i, which already equals
            // count when the callbacks run.
            var star = View.stars[i];
            // Three stars appear at 0, 0.5 and 1 on the sequence's time line.
            _stars.CallAt(i * StarTime, () =>
            {
                star.IsActive = true;
                tweens.Punch(star, .4f, .3f).InRealTime().TiedTo(star);
            });
        }
    }

    /// <param name="next">The power at the next level; null at the highest one.</param>
    private void ShowPower(long power, long? next)
    {
        // Two counts running at once would overwrite each other's text in the same label.
        _counting.Kill();
        if (HasUpgrade)
            _counting = tweens.Value(0, power, CountingTime, Write).TiedTo(View);
        else
            Write(power);

        // Only the first number runs; the next level's power is added unchanged at each step of
        // the count.
        void Write(float value) => View.textSquadPower.Text = ((long)value).ToFormatNumber() + (next is { } more ? $" > {more.ToFormatNumber()}" : "");
    }
}

/// <summary>
/// The presenter indexes stars by the squad's star count, so the list needs at least as many
/// entries as the highest count in the data.
/// </summary>
public sealed class UiBarracksUpgradeView : UpgradeWindowView
{
    public required Label textCaption { get; init; }

    public required Button buttonClose { get; init; }

    public required Button buttonCloseBack { get; init; }

    /// <summary>The stars from left to right.</summary>
    public required IReadOnlyList<SceneObject> stars { get; init; }

    public required Label textSquadPower { get; init; }

    /// <summary>Shows the squad.</summary>
    public required LivePicture squadPicture { get; init; }

    /// <summary>Shown when the next level brings better soldiers, not only more.</summary>
    public required SceneObject nextKind { get; init; }

    /// <summary>Shown when there is no higher level.</summary>
    public required SceneObject maxRankRoot { get; init; }
}
