/*
 * Turns signals about hits and missing levels into texts that rise over a place, and switches
 * health bars and repair signs on and off. Initialize subscribes to the signals; each handler ends
 * in Rise, which returns nothing while the signs are hidden or when there is no view for texts.
 * Damage numbers are also kept in a short list, so that later hits nearby add to a number instead
 * of starting another.
 */
using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Inventory.Tracks;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Visuals.Flying;
using R3;

namespace Keepshore.Game.Battle.Indicators;

/// <summary>The small signs over characters and things: health, damage, repairs, and what level something asks for.</summary>
public interface IUiCharactersIndicatorViewPresenter
{
    void ShowCollectRepairIndicators(bool show);

    /// <summary>From now on it shows its health once it is hurt.</summary>
    void AddBuildingIndicator(OcBuildingTarget building);

    void Hide();

    void Show();
}

/// <inheritdoc cref="IUiCharactersIndicatorViewPresenter"/>
/// <param name="words">None in a level without canvases.</param>
public sealed class UiCharactersIndicatorViewPresenter(
    SignalBus signals, GameConfig config, HealthBars healthBars, RepairIndicators repairs, ICharactersController characters, IUpgradeSequenceController upgrades,
    ILocalizationProvider localization, CameraSystem cameras, TweenSystem tweens, Clock clock, Random random, Lifetime lifetime, ItemIndicatorsView? words = null)
    : IUiCharactersIndicatorViewPresenter, IInitializable
{
    /// <summary>Blows that come so close together, in seconds and in metres, are read as one.</summary>
    private const float Together = .25f, Beside = 1.2f;

    /// <summary>From the feet of whoever is struck to the number.</summary>
    private const float Breast = 1.6f;

    private static readonly Colour Damage = 0xFFD94A, Refusal = 0xFFFFFF;

    private readonly List<DamageNumber> _numbers = [];
    private bool _isHidden;

    public void Initialize()
    {
        // With health bars set to Never nothing is subscribed, so damage numbers and level texts
        // do not appear either.
        if (config.showHealthBars == EShowHealthBars.Never)
        {
            ShowCollectRepairIndicators(false);
            return;
        }
        characters.OnCreateCharacter.Subscribe(healthBars.Add).TiedTo(lifetime);
        signals.GetStream<SignalShowSingleDamageIndicator>().Subscribe(signal => ShowDamageIndicator(signal.DamageData.Damage, signal.WorldPosition)).TiedTo(lifetime);
        signals.GetStream<SignalShowMultiplyDamageIndicator>().Subscribe(signal => ShowMultiplyDamageIndicator(signal.HitData)).TiedTo(lifetime);
        signals.GetStream<SignalShowRequiredPlayerLevel>()
            .Subscribe(signal => Rise($"{localization.Get("general_level")} {signal.RequiredLevel}", null, Refusal, signal.WorldPosition)).TiedTo(lifetime);
        signals.GetStream<SignalShowRequiredUpgradeLevel>().Subscribe(ShowRequiredUpgradeLevel).TiedTo(lifetime);
        // The end of a level hides the signs until Show is called.
        signals.GetStream<SignalLevelComplete>().Subscribe(_ => Hide()).TiedTo(lifetime);
    }

    public void ShowCollectRepairIndicators(bool show) => repairs.AreShown = show;

    public void AddBuildingIndicator(OcBuildingTarget building)
    {
        // Buildings are added by direct call and not through a subscription, so the setting has to
        // be checked here again.
        if (config.showHealthBars != EShowHealthBars.Never)
            healthBars.Add(building);
    }

    public void Hide() => ShowAll(false);

    public void Show() => ShowAll(true);

    private void ShowAll(bool value)
    {
        // Only stops new texts; those already rising are left alone. A delayed damage number
        // checks this when its delay is over, not when the hit fell.
        _isHidden = !value;
        healthBars.Show(value);
        ShowCollectRepairIndicators(value);
    }

    private void ShowDamageIndicator(float damage, Vector3 place)
    {
        if (!config.showDamageNumbers)
            return;
        // The age counts from the first hit, and added hits do not renew it. Hits of 10 at 0 s and
        // 15 at .2 s give -25, while one at .3 s starts a new number.
        _numbers.RemoveAll(number => clock.Realtime - number.Time > Together);
        // Distance is measured to the place of the first hit, so a number does not wander along
        // with later ones.
        if (_numbers.Find(number => Vector3.Distance(number.Place, place) < Beside) is { } near)
            near.Add(damage);
        else if (Rise("", null, Damage, place) is { } item)
            _numbers.Add(new DamageNumber(item, place, clock.Realtime, damage));
    }

    /// <summary>A crowd that is struck at once shows its numbers a little apart.</summary>
    private void ShowMultiplyDamageIndicator(HitData hit)
    {
        foreach (var target in hit.TargetDamages)
        {
            if (!AttackHelper.IsValidAttackTarget(target))
                continue;
            // The place is taken now, so the delayed call does not need the target any more. The
            // text starts between .1 and 1.6 metres above the target's position: the lift of 1.6
            // less up to 1.5. Targets whose places lie less than 1.2 metres apart still share one
            // number.
            var place = target.TargetGo.Transform.Position - new Vector3(0, random.NextSingle() * 1.5f, 0);
            tweens.RealDelay(random.NextSingle() * .1f, () => ShowDamageIndicator(hit.DamageData.Damage, place)).TiedTo(lifetime);
        }
    }

    private void ShowRequiredUpgradeLevel(SignalShowRequiredUpgradeLevel signal)
    {
        var type = signal.UpgradeSequenceType;
        // Without a hero, or without a sequence of this type in his list, the text appears with no
        // icon.
        var icon = characters.PlayerMain is { } hero ? upgrades.GetUpgradeSequence(hero.CharacterData.UpgradeSequenceList, type)?.Icon : null;
        Rise($"{localization.Get(upgrades.GetLocalizeKeyForType(type))} {localization.Get("general_lvl")} {signal.RequiredLevel}", icon, Refusal, signal.WorldPosition);
    }

    /// <summary>
    /// The screen position is worked out from the camera's view at each call of the function, so
    /// the text can stay over its place in the world while the camera moves.
    /// </summary>
    private UiFxItemView? Rise(string text, Picture? icon, Colour colour, Vector3 place)
        => _isHidden ? null : words?.Rise(text, icon, colour, _ => cameras.View.ToScreen(place + new Vector3(0, Breast, 0)).Place);

    /// <summary>
    /// One rising text together with the sum it shows. Place and Time belong to the first hit and
    /// decide which later hits may be added.
    /// </summary>
    private sealed class DamageNumber
    {
        private readonly UiFxItemView _item;
        private float _damage;

        public DamageNumber(UiFxItemView item, Vector3 place, double time, float damage)
        {
            (_item, Place, Time) = (item, place, time);
            // Writes the first text, since the item was created with an empty one.
            Add(damage);
        }

        public Vector3 Place { get; }

        public double Time { get; }

        public void Add(float damage)
        {
            // The sum keeps its fractions and only the text is rounded: two hits of 2.4 show -2
            // and then -5, not -4.
            _damage += damage;
            _item.TextAmount.Text = $"-{_damage:F0}";
        }
    }
}
