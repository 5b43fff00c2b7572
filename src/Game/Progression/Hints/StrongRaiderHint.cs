using Keepshore.Engine.Storage;
using Keepshore.Game.Characters;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Hints;

/// <summary>Tells the player once that his own blows hurt the strongest raiders most, when his hero strikes the first of them.</summary>
public sealed class StrongRaiderHint(IMainPlayerProvider players, ILocalizationProvider words, Preferences preferences, Clock clock, UiHintsViewPresenter? hints = null) : ITickable
{
    private const string IsTold = "Hints.StrongRaider";

    private const float HintDuration = 5;

    private bool _isTold = preferences.Has(IsTold);

    public void Tick()
    {
        if (_isTold || !clock.Every(15) || players.PlayerMain?.Blackboard.PriorityTarget.Present is null || hints?.IsFree != true)
            return;
        _isTold = true;
        preferences.Set(IsTold, 1);
        hints.ShowSimpleHint(words.Get("battle_strong_raider"), HintDuration, complete: null);
    }
}
