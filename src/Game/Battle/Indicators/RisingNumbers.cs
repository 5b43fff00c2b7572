using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Solids;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Flying;

namespace Keepshore.Game.Battle.Indicators;

/// <summary>
/// Shows texts that rise and fade: the damage of hits, and the level that the hero still needs for a thing. Hits close together are added up to
/// one number.
/// </summary>
/// <param name="view">Null in a level without canvases.</param>
public sealed class RisingNumbers(
    GameConfig config, CameraSystem cameras, TweenSystem tweens, Clock clock, Random random, Lifetime lifetime, ItemIndicatorsView? view = null)
{
    /// <summary>Maximum time in seconds and distance in metres between the first hit that a number shows and a later hit that is added to it.</summary>
    private const float MergeTime = .25f, MergeDistance = 1.2f;

    /// <summary>Distance from the given place up to the text, in metres.</summary>
    private const float Lift = 1.6f;

    private static readonly Colour DamageColour = 0xFFD94A;

    private readonly List<Number> _recent = [];

    public bool AreShown { get; set; } = true;

    public void ShowDamage(float damage, Vector3 place)
    {
        if (!config.showDamageNumbers)
            return;
        _recent.RemoveAll(number => clock.Realtime - number.Time > MergeTime);
        if (_recent.Find(number => Vector3.Distance(number.Place, place) < MergeDistance) is { } near)
            near.Add(damage);
        else if (Rise("", null, DamageColour, place) is { } item)
            _recent.Add(new Number(item, place, clock.Realtime, damage));
    }

    /// <summary>Shows the damage of each target, slightly apart in time and height.</summary>
    public void ShowDamage(HitData hit)
    {
        foreach (var target in hit.TargetDamages)
        {
            if (!AttackHelper.IsValidAttackTarget(target))
                continue;
            var place = target.TargetGo.Transform.Position - new Vector3(0, random.NextSingle() * 1.5f, 0);
            tweens.RealDelay(random.NextSingle() * .1f, () => ShowDamage(hit.DamageData.Damage, place)).TiedTo(lifetime);
        }
    }

    public void Show(string words, Picture? icon, Vector3 place) => Rise(words, icon, Colour.White, place);

    private UiFxItemView? Rise(string text, Picture? icon, Colour colour, Vector3 place)
        => AreShown ? view?.Rise(text, icon, colour, _ => cameras.View.ToScreen(place + new Vector3(0, Lift, 0)).Place) : null;

    private sealed class Number
    {
        private readonly UiFxItemView _item;
        private float _damage;

        public Number(UiFxItemView item, Vector3 place, double time, float damage)
        {
            (_item, Place, Time) = (item, place, time);
            Add(damage);
        }

        public Vector3 Place { get; }
        public double Time { get; }

        public void Add(float damage)
        {
            _damage += damage;
            _item.TextAmount.Text = $"-{_damage:F0}";
        }
    }
}
