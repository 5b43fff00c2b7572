using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Makes the chief, or another strong raider who leads the court, the last one there to fight: when he falls, the others give up.</summary>
public sealed class CourtLeader(
    IBattleController battle, ICharactersController characters, ITargetBuildingProvider buildings, ArmyMarch march, SignalBus signals, Lifetime lifetime)
    : IInitializable, ITickable
{
    private Squad? _court;
    private Link<CharacterView> _leader;

    public void Initialize() => signals.GetStream<SignalLevelPrepareComplete>().Subscribe(_ => Choose()).TiedTo(lifetime);

    public void Tick()
    {
        if (_leader.Value is not { IsDeath: true } || battle.Outcome != BattleOutcome.Open)
            return;
        _leader = default;
        for (int i = 0; i < characters.Enemies.Count; i++)
        {
            if (characters.Enemies[i] is { IsDeath: false } raider && raider.Squad == _court)
                raider.DeathSelf();
        }
    }

    /// <summary>Whether the fall of this raider would end the battle, because he leads the only ones who are left.</summary>
    public bool IsDecisive(CharacterView raider) => raider == _leader.Value && characters.Enemies.All(other => other.Squad == _court);

    /// <summary>Chooses the strongest of those whom the hero strikes harder than others. The first islands have none.</summary>
    private void Choose()
    {
        if (characters.PlayerMain is not { } hero || buildings.Keep is not { } keep)
            return;
        _court = march.CampOf(keep);
        _leader = characters.Enemies.Where(raider => raider.Squad == _court && hero.CharacterData.IsStrongAgainst(raider.CharacterData))
            .MaxBy(static raider => raider.MaxHealth);
    }
}
