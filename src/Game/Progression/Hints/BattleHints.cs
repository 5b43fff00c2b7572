using Keepshore.Engine.Storage;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Hints;

/// <summary>
/// Tells the player once each what he can't see in his first battles: that his soldiers follow him from the flag on, that his own blows hurt the strongest
/// raiders most, that barracks bring raiders back, that only he heals, and that he can avoid a blow.
/// </summary>
public sealed class BattleHints(
    ICharactersController characters, SquadsController squads, ArmyMarch march, ILocalizationProvider words, Preferences preferences, Clock clock,
    Scene scene, UiHintsViewPresenter? hints = null) : IInitializable, ITickable
{
    private const float HintDuration = 5;

    private readonly LiveSet<OcSquadRepair> _barracks = scene.Live<OcSquadRepair>();

    /// <summary>The hints that the player hasn't read yet.</summary>
    private List<Hint> _left = [];

    /// <summary>Whether the hero has lost much of his health on this island. He heals before he has time to read.</summary>
    private bool _wasHeroHurt;

    public void Initialize()
    {
        Hint[] all =
        [
            new("Hints.March", "battle_march", HasMarchBegun),
            new("Hints.StrongRaider", "battle_strong_raider", SeesStrongRaider),
            new("Hints.Barracks", "battle_barracks", AreBarracksNext),
            new("Hints.Wounds", "battle_wounds", HasWoundedSoldiers),
            new("Hints.Dodge", "battle_dodge", () => _wasHeroHurt && march.Destination is not null),
        ];
        _left = [.. all.Where(hint => !preferences.Has(hint.Key))];
    }

    public void Tick()
    {
        if (_left.Count == 0 || !clock.Every(15))
            return;
        _wasHeroHurt |= characters.PlayerMain is { } hero && IsWounded(hero);
        if (hints?.IsFree != true || _left.Find(static hint => hint.IsDue()) is not { } due)
            return;
        _left.Remove(due);
        preferences.Set(due.Key, 1);
        hints.ShowSimpleHint(words.Get(due.Text), HintDuration, complete: null);
    }

    private bool HasMarchBegun() => squads.HasBattleBegun && characters.Players.Count > 1;

    private bool SeesStrongRaider()
    {
        if (characters.PlayerMain is not { } hero)
            return false;
        for (int i = 0; i < characters.Enemies.Count; i++)
        {
            var raider = characters.Enemies[i];
            if (hero.CharacterData.IsStrongAgainst(raider.CharacterData) && characters.CheckPlayerMainDistancePosition(raider.Transform.Position))
                return true;
        }
        return false;
    }

    /// <summary>Whether the soldiers wait for the hero to lead them to a camp with barracks. During the fight there, he would have no time to read.</summary>
    private bool AreBarracksNext()
    {
        foreach (var barracks in _barracks)
        {
            if (barracks.Squad.Transform.Position == march.Destination)
                return true;
        }
        return false;
    }

    /// <summary>Whether the soldiers wait for the hero after a fight in which one of them has lost much of his health.</summary>
    private bool HasWoundedSoldiers()
    {
        if (march.Destination is null)
            return false;
        for (int i = 0; i < characters.Players.Count; i++)
        {
            var fighter = characters.Players[i];
            if (!fighter.IsMainPlayer && IsWounded(fighter))
                return true;
        }
        return false;
    }

    private static bool IsWounded(CharacterView fighter)
    {
        const float MaxHealthShare = .7f;
        return fighter.Blackboard.CurrentHealth.Value < fighter.MaxHealth * MaxHealthShare;
    }

    /// <param name="Key">Remembers on this computer that the player has read it.</param>
    /// <param name="Text">Key of its words.</param>
    private sealed record Hint(string Key, string Text, Func<bool> IsDue);
}
