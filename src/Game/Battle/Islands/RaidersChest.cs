namespace Keepshore.Game.Battle.Islands;

/// <summary>The chest that the raiders leave behind. It is hidden until the battle is won, so that nobody gets it by running past them.</summary>
public sealed class RaidersChest : Component
{
    public void Construct(SignalBus signals)
    {
        Object.IsActive = false;
        signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).Subscribe(_ => Object.IsActive = true).TiedTo(this);
    }
}
