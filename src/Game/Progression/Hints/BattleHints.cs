using Keepshore.Engine.Storage;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Hints;

/// <summary>
/// Tells the player once each what he can't see in his first battles: that his ballista has come along, that his soldiers follow him from the flag on, and that his own blows hurt the
/// strongest raiders most.
/// </summary>
public sealed class BattleHints(
    ISceneController scenes, ICharactersController characters, SquadsController squads, IBuildingsProvider buildings, ILocalizationProvider words, Preferences preferences, Clock clock,
    UiHintsViewPresenter? hints = null) : IInitializable, ITickable
{
    private const float HintDuration = 5;

    /// <summary>The hints that the player hasn't read yet.</summary>
    private List<Hint> _left = [];

    public void Initialize()
    {
        Hint[] all =
        [
            new("Hints.Ballista", "battle_ballista", HasBallista),
            new("Hints.March", "battle_march", HasMarchBegun),
            new("Hints.StrongRaider", "battle_strong_raider", SeesStrongRaider),
        ];
        _left = [.. all.Where(hint => !preferences.Has(hint.Key))];
    }

    public void Tick()
    {
        if (_left.Count == 0 || !clock.Every(15) || hints?.IsFree != true || _left.Find(static hint => hint.IsDue()) is not { } due)
            return;
        _left.Remove(due);
        preferences.Set(due.Key, 1);
        hints.ShowSimpleHint(words.Get(due.Text), HintDuration, complete: null);
    }

    /// <summary>Whether the player has landed with a ballista, and can still use it from there.</summary>
    private bool HasBallista()
    {
        if (!scenes.IsTravelLevel || squads.HasBattleBegun)
            return false;
        foreach (var ballista in buildings.GetBallista())
        {
            if (ballista.Building is { Level: > 0, IsEnemy: false })
                return true;
        }
        return false;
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

    /// <param name="Key">Remembers on this computer that the player has read it.</param>
    /// <param name="Text">Key of its words.</param>
    private sealed record Hint(string Key, string Text, Func<bool> IsDue);
}
