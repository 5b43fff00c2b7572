/*
 * Checks now and then whether a raider of the kind the hero is strong against is near him, and
 * then shows one hint. A stored flag, read at the start, keeps it from appearing again in later
 * sessions.
 */
using Keepshore.Engine.Storage;
using Keepshore.Game.Characters;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Hints;

/// <summary>Tells the player once that his own blows hurt the strongest raiders most, when he sees the first of them.</summary>
public sealed class StrongRaiderHint(ICharactersController characters, ILocalizationProvider words, Preferences preferences, Clock clock, UiHintsViewPresenter? hints = null) : ITickable
{
    private const string IsTold = "Hints.StrongRaider";

    private const float HintDuration = 5;

    private bool _isTold = preferences.Has(IsTold);

    public void Tick()
    {
        // The flag is set only past this line, so if another hint is showing, this one isn't lost
        // but waits for a later check. Without a presenter it is never marked as told.
        if (_isTold || !clock.Every(15) || !SeesStrongRaider() || hints?.IsFree != true)
            return;
        _isTold = true;
        preferences.Set(IsTold, 1);
        hints.ShowSimpleHint(words.Get("battle_strong_raider"), HintDuration, complete: null);
    }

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
}
