using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Solids;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Characters.Indicators;

/// <summary>Shows texts that rise and fade: the damage of hits, and the level that the hero still needs for a thing.</summary>
public sealed class RisingNumbers(
    GameConfig config, CameraSystem cameras, TweenSystem tweens, Random random, Lifetime lifetime, ItemIndicatorsView view)
{
    /// <summary>Distance from the given place up to the text, in metres.</summary>
    private const float Lift = 1.6f;

    /// <summary>Seconds in which damage rises, and in which words do, which take longer to read.</summary>
    private const float DamageTime = 1.1f, WordsTime = 4;

    private static readonly Colour DamageColour = 0xFFD94A;

    public bool AreShown { get; set; } = true;

    public void ShowDamage(float damage, Vector3 place)
    {
        if (config.showDamageNumbers)
            Rise($"-{damage:F0}", null, DamageColour, place, DamageTime);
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

    public void Show(string words, Picture? icon, Vector3 place) => Rise(words, icon, Colour.White, place, WordsTime);

    private void Rise(string text, Picture? icon, Colour colour, Vector3 place, float seconds)
    {
        if (AreShown)
            view.Rise(text, icon, colour, _ => cameras.View.ToScreen(place + new Vector3(0, Lift, 0)).Place, seconds);
    }
}
