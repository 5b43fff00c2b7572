using Keepshore.Game.Shell.Pools;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>
/// Shows a squad in the window of its building: the soldiers, their stars and their power. After an upgrade the soldiers cheer, the stars appear one
/// after the other, and the power counts up to its new value, which jumps.
/// </summary>
public sealed class SquadSummary(UiBarracksUpgradeView view, ICharactersController characters, PoolController pool, TweenSystem tweens, Scene scene)
{
    private const float CountingTime = 2, StarTime = .5f;

    private readonly SquadStage _stage = new(characters, pool, scene, view.squadPicture);
    private Tween _stars;
    private Tween _counting;

    public void Show(ProductionAdvanceCharacterData squad, float power, bool isUpgraded)
    {
        _stage.Show(squad, isUpgraded);
        ShowStars(squad.StarsCount, isUpgraded);
        ShowPower(power, isUpgraded);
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

    private void ShowPower(float power, bool isUpgraded)
    {
        _counting.Kill();
        if (isUpgraded)
            _counting = tweens.Value(0, power, CountingTime, Write).InRealTime().TiedTo(view)
                .Then(() => _counting = tweens.Punch(view.textSquadPower, .3f, .4f).InRealTime().TiedTo(view));
        else
            Write(power);

        // Rounded, because the counting may end just below the number.
        void Write(float value) => view.textSquadPower.Text = ((long)MathF.Round(value)).ToFormatNumber();
    }
}
