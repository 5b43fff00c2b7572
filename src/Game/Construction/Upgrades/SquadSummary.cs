using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Construction.Upgrades;

/// <summary>
/// Shows a squad in the window of its building: the soldiers, their stars and their power. After an upgrade the soldiers cheer, the stars appear one
/// after the other, and the power counts up to its new value and jumps.
/// </summary>
public sealed class SquadSummary(UiBarracksUpgradeView view, ICharactersController characters, PoolController pool, TweenSystem tweens, Scene scene)
{
    private const float CountingTime = 2, StarTime = .5f;

    private readonly SquadStage _stage = new(characters, pool, scene, view.squadPicture);
    private Tween _stars;
    private Tween _counting;

    /// <param name="nextPower">The power at the next level; null at the highest one.</param>
    public void Show(ProductionAdvanceCharacterData squad, float power, float? nextPower, bool isUpgraded)
    {
        _stage.Show(squad, isUpgraded);
        ShowStars(squad.StarsCount, isUpgraded);
        ShowPower(power, nextPower, isUpgraded);
    }

    public void Clear() => _stage.Clear();

    private void ShowStars(int count, bool isUpgraded)
    {
        _stars.Kill();
        foreach (var star in view.stars)
            star.IsActive = false;
        if (!isUpgraded)
        {
            for (int i = 0; i < count; i++)
                view.stars[i].IsActive = true;
            return;
        }
        _stars = tweens.Sequence().InRealTime().TiedTo(view);
        for (int i = 0; i < count; i++)
        {
            var star = view.stars[i];
            _stars.CallAt(i * StarTime, () =>
            {
                star.IsActive = true;
                tweens.Punch(star, .4f, .3f).InRealTime().TiedTo(star);
            });
        }
    }

    private void ShowPower(float power, float? nextPower, bool isUpgraded)
    {
        _counting.Kill();
        if (!isUpgraded)
        {
            Compare();
            return;
        }
        _counting = tweens.Value(0, power, CountingTime, value => view.textSquadPower.Text = Number(value)).InRealTime().TiedTo(view).Then(() =>
        {
            Compare();
            // The whole plate, since the number alone would cover its caption.
            _counting = tweens.Punch(view.textSquadPower.Object.Parent!, .1f, .4f).InRealTime().TiedTo(view);
        });

        void Compare() => view.textSquadPower.Text = nextPower is { } next ? Number(power).Becoming(Number(next)) : Number(power);
    }

    /// <summary>Rounds, because the counting may end just below the number.</summary>
    private static string Number(float power) => ((long)MathF.Round(power)).ToFormatNumber();
}
