/*
 * Reacts to a blow between characters: it signals the damage indicator if the main player struck,
 * then asks each ally but the victim, by that ally's own blackboard settings, whether to help
 * against the attacker.
 */
using Keepshore.Game.Characters.Attacks;

namespace Keepshore.Game.Characters;

/// <summary>Tells the allies of a character that it was struck, so that they can help. Also shows the damage of the hero's blows.</summary>
internal sealed class FriendHelp(CharacterServices services)
{
    public void OnCharacterDamage(CharacterView victim, DamageData damage, IReadOnlyList<CharacterView> allies)
    {
        // Blows without a character behind them end here, as do those on a victim that can't be
        // attacked; neither shows an indicator.
        if (damage.Damaging is not CharacterView attacker || !victim.CanBeAttacked())
            return;
        if (attacker.IsMainPlayer)
            services.Signals.Fire(new SignalShowSingleDamageIndicator(damage, victim.Transform.Position));
        for (int i = 0; i < allies.Count; i++)
        {
            if (allies[i] != victim && ShouldHelp(allies[i], victim))
                allies[i].HelpFriend(victim, attacker);
        }
    }

    private bool ShouldHelp(CharacterView ally, CharacterView victim)
    {
        float reach = ally.Blackboard.FriendHelpDistance.Value;
        // A reach of 0 means no limit.
        bool isNear = reach == 0 || Vector3.Distance(ally.Transform.Position, victim.Transform.Position) <= reach;
        var mode = ally.Blackboard.FriendHelpMode.Value;
        switch (mode)
        {
            case EFriendHelpMode.Ignore:
                return false;
            case EFriendHelpMode.Anyone:
                return isNear;
            case EFriendHelpMode.Squad:
                // Without the null check, two characters that have no squad would count as squad
                // mates.
                return isNear && ally.Squad is not null && ally.Squad == victim.Squad;
            default:
                services.Log.Error($"OnCharacterDamage not implement for friendlyMode = {mode}");
                return false;
        }
    }
}
