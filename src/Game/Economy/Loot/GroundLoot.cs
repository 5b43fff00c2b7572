using Keepshore.Engine.Navigation;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Economy.Loot;

/// <summary>
/// Drops pieces on the ground. They fly to a hero who runs by, and on a conquered island from any distance. Those that he carries wait until he has room.
/// </summary>
public sealed class GroundLoot(LootShow show, GameContext context, NavigationSystem navigation, IBattleController battle, Clock clock, Random random)
    : ITickable
{
    /// <summary>
    /// Maximum number of pieces for the hero's back that lie on the ground. He mows on while the player is away, and takes up none while he stands.
    /// </summary>
    private const int MaxLoads = 100;

    private readonly List<LoosePiece> _pieces = [];
    private Vector3 _lastHeroPosition;

    /// <param name="goal">Place near which the piece falls; the start when null.</param>
    /// <param name="taken">Called with a piece for the purse when the hero gets it.</param>
    public LootAnimation Drop(CurrencyAmount amount, Vector3 from, Vector3? goal, float distanceFactor, Action<LootAnimation> taken)
    {
        var piece = show.Fall(amount, from, goal, distanceFactor, place => (navigation.Nearest(place) ?? place) + new Vector3(0, .05f, 0));
        var data = amount.Currency!.lootData.lootDropOnGroundData;
        double landing = clock.Time + data.lootDropData.durationDrop + data.lootDropData.durationFlyToTarget;
        _pieces.Add(new LoosePiece(piece, clock.Time, landing, landing + data.lootStartDelay + random.NextSingle() * data.lootStartDelayRandom, taken));
        return piece;
    }

    public void Tick()
    {
        var hero = context.PlayerEntity?.CharacterView.Value;
        float speed = hero is null ? 0 : MeasureSpeed(hero);
        int loads = 0;
        for (int i = _pieces.Count - 1; i >= 0; i--)
        {
            var loose = _pieces[i];
            var piece = loose.Piece;
            if (!piece.IsGone)
            {
                // The newest come first, so the oldest ones disappear.
                if (piece is { ShouldStack: true, IsHeldForDropZone: false } && ++loads > MaxLoads)
                {
                    _pieces.RemoveAt(i);
                    show.Release(piece);
                    continue;
                }
                Move(loose);
                if (clock.Time < loose.Ready || hero is null || !TryTake(piece, hero, speed))
                    continue;
            }
            _pieces.RemoveAt(i);
            if (!piece.IsGone && !piece.ShouldStack)
                loose.Taken(piece);
        }
    }

    private void Move(in LoosePiece loose)
    {
        if (clock.Time < loose.Landing)
            loose.Piece.Fly((float)((clock.Time - loose.Start) / (loose.Landing - loose.Start)));
        else
            loose.Piece.Hop((float)(clock.Time - loose.Landing));
    }

    private bool TryTake(LootAnimation piece, CharacterView hero, float speed)
    {
        var data = piece.currencyAmount!.Currency!.lootData.lootDropOnGroundData;
        if (piece.IsHeldForDropZone && !hero.HasDropTriggerZoneActive)
            return false;
        if (!battle.IsBattleWinInTravel
            && (speed <= data.minMoveCharacterNormalizeSpeed || Vector3.Distance(piece.Transform.Position, hero.Transform.Position) >= data.dropRadius))
            return false;
        return !piece.ShouldStack || (piece.ownerCharacterView.Value ?? hero) == hero && hero.TryTake(piece);
    }

    /// <summary>Returns the hero's speed in this step as a part of his full speed.</summary>
    private float MeasureSpeed(CharacterView hero)
    {
        var offset = hero.Transform.Position - _lastHeroPosition;
        _lastHeroPosition = hero.Transform.Position;
        float full = (hero.Object.Get<Agent>()?.Speed ?? 0) * clock.Delta;
        return full > 0 ? offset.Length() / full : 0;
    }

    private readonly record struct LoosePiece(LootAnimation Piece, double Start, double Landing, double Ready, Action<LootAnimation> Taken);
}
