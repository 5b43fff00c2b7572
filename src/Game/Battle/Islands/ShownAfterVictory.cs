namespace Keepshore.Game.Battle.Islands;

/// <summary>Hides a thing on an island until the battle there is won, so that nobody gets it by running past the raiders.</summary>
public sealed class ShownAfterVictory : Component
{
    public void Construct(SignalBus signals)
    {
        Object.IsActive = false;
        signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).Subscribe(_ => Object.IsActive = true).TiedTo(this);
    }
}
