using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Assigns the hero's soldiers to formations, at home and in battle.</summary>
public sealed class SquadsController(ICharactersController characters, GameConfig config, Scene scene, Log log)
{
    private readonly Subject<Unit> _onBattleBegin = new();

    /// <summary>Leads the soldiers who belong to no formation; empty while none of them is in the battle.</summary>
    private Link<AttackSquadFormation> _leader;

    public bool HasBattleBegun { get; private set; }
    public Observable<Unit> OnBattleBegin => _onBattleBegin;

    /// <summary>Creates a soldier in a formation, for his price or for free. He doesn't fight until he is let into the battle.</summary>
    public CharacterView? SpawnCharacterInSquadFormation(string id, Vector3 spawnPosition, bool spendResources, SquadFormation squadFormation)
    {
        if (config.GetCharactersTemplateById(id) is not { } template)
        {
            log.Error($"SpawnCharacterInSquadFormation prefab not found id = {id}");
            return null;
        }
        var soldier = template.Make();
        soldier.Transform.Position = spawnPosition;
        soldier.Object.Add(new MapGuid(Guid.NewGuid().ToString()));
        characters.AddCharacterInLogic(scene.Add(soldier), spawnPosition, spendResources);
        soldier.SetSquadFormation(squadFormation);
        squadFormation.SetIndicator(soldier);
        soldier.Blackboard.SpawnPointPosition.Value = soldier.Blackboard.SquadTarget.Present!.Transform.Position;
        soldier.SetCanBattle(false);
        return soldier;
    }

    /// <summary>Begins the battle for the player's side: all may fight, and soldiers without a formation follow a common leader.</summary>
    public void ActivatePlayersBattleNonSquadFormation()
    {
        foreach (var fighter in characters.Players)
        {
            fighter.SetCanBattle(true);
            fighter.SetCanBeAttacked(true);
            if (fighter.IsMainPlayer)
                fighter.Blackboard.Target.Value = default;
            else if (fighter is { SquadFormation: null } && !fighter.Blackboard.HasLeaderSquadFormation.Value)
                GetLeader(fighter).LinkCharacter(fighter);
        }
        HasBattleBegun = true;
        _onBattleBegin.OnNext(Unit.Default);
    }

    /// <summary>Sends the soldiers of a formation into battle as one squad.</summary>
    public void ActivatePlayersBattleInSquadFormation(SquadFormation squadFormation)
    {
        squadFormation.Reset();
        foreach (var soldier in characters.Players)
        {
            if (soldier.SquadFormation != squadFormation)
                continue;
            soldier.SetSquadFormation(null);
            soldier.SetCanBattle(true);
            soldier.SetCanBeAttacked(true);
            squadFormation.GetAttackSquadFormation().LinkCharacter(soldier);
        }
    }

    private AttackSquadFormation GetLeader(CharacterView first)
    {
        if (_leader.Value is { } known)
            return known;
        var leader = AttackSquadFormation.Make(scene, (characters.PlayerMain ?? first).Transform);
        _leader = leader;
        return leader;
    }
}
