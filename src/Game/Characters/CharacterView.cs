using Keepshore.Engine.Composition;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Characters;

/// <summary>A person or creature in the scene.</summary>
public sealed class CharacterView : EntityView
{
    public const string MainPlayerTag = "PlayerLeader";

    public bool CanBattle { get; private set; } = true;

    public bool IsMainPlayer => Object.Tag == MainPlayerTag;

    public void SetCanBattle(bool canBattle) => CanBattle = canBattle;

    public void CreateEntity(GameContext context, IServices services)
    {
        var entity = context.CreateEntity();
        entity.AddTransform(Transform);
        entity.AddCharacterView(this);
        if (Object.Find<VfxContainerView>() is { } effects)
            entity.AddVfxContainer(effects);
        entity.IsPlayer = IsMainPlayer;
        Link(entity, services);
    }

    protected override void OnUnsubscribe()
    {
        // The next hero may be made before this one's entity is gone.
        Entity.IsPlayer = false;
        base.OnUnsubscribe();
    }
}
